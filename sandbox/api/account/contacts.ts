import {
  emergencyContactList,
  emergencyContactRemove,
  emergencyContactSave,
  emergencyContactUpdate,
} from '../../../src/api/common'
import { answer, refuse } from '../../answer'
import { isMobile } from '../../checks'
import type { Account } from '../../world/account/accounts'
import { addContact, changeContact, contactsOf, mostContacts } from '../../world/account/contacts'

const gone = '联系人不存在或已删除'

function checked(user: Account, { name, mobile }: { name: string; mobile: string }) {
  if (!name?.trim() || !isMobile(mobile)) refuse('请填写正确的姓名和手机号')
  if (mobile === user.phone) refuse('紧急联系人不能是本人')
  return { name, mobile }
}

answer(emergencyContactList, ({ user }) => contactsOf(user))

answer(emergencyContactSave, ({ user, body }) => {
  if (contactsOf(user).length >= mostContacts) refuse(`最多添加${mostContacts}位紧急联系人`)
  addContact(user, checked(user, body))
})

answer(emergencyContactUpdate, ({ user, body }) => {
  if (!changeContact(user, body.id, { ...checked(user, body), id: body.id })) refuse(gone)
})

answer(emergencyContactRemove, ({ user, body }) => {
  if (!changeContact(user, body.id)) refuse(gone)
})
