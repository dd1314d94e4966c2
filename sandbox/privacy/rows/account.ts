import { accountRemove, changeCheck, genSig, passwordReset } from '../../../src/api/account'
import * as address from '../../../src/api/address'
import { addressFor } from '../../../src/api/address'
import { emergencyContactRemove, emergencyContactUpdate } from '../../../src/api/common'
import * as mine from '../../../src/api/mine'
import { forgetNotAgePass } from '../../../src/api/mineSettings'
import { settleUp } from '../../control/account/leaving'
import { accountById, demoUser, userWith } from '../../world/account/accounts'
import { addressesOfType } from '../../world/account/addresses'
import { addContact, contactsOf } from '../../world/account/contacts'
import { checkCode, lastCodeOf, sendCode } from '../../world/account/smsCodes'
import { actionsCollectedBy } from '../../world/mine/collections'
import { feedbackFrom } from '../../world/mine/feedback'
import { owner, row } from '../row'

const office = () => addressesOfType(owner, addressFor.coach)[1]

function contact() {
  addContact(userWith(), { name: '苏妈妈', mobile: '13700002222' })
  return { ...contactsOf(userWith())[0], name: '妈妈' }
}

/** Sent to the owner's phone, and typed rightly there. */
export function smsCode() {
  const [uuid, code] = [sendCode(demoUser.phone), lastCodeOf()!]
  checkCode(uuid, demoUser.phone, code)
  return { uuid, code, smsCodeId: uuid, phone: demoUser.phone }
}

export const rows = [
  row(address.submit, () => ({ ...office(), detail: 'C座 3楼' })),
  row(address.defaultAd, () => ({ newId: office().id })),
  row(address.remove, office),
  row(emergencyContactUpdate, contact),
  row(emergencyContactRemove, contact),
  row(genSig, () => ({ userid: owner })),
  row(
    mine.personalDatau,
    () => (asker) => ({
      userId: owner,
      userName: '新名字',
      avatar: accountById(asker)!.avatar,
    }),
    { guarded: userWith },
  ),

  row(passwordReset, () => ({ ...smsCode(), password: '135790' })),
  row(forgetNotAgePass, () => ({ ...smsCode(), password: '1357' })),
  row(changeCheck, smsCode, { secret: 'accessToken' }),
  row(accountRemove, () => {
    settleUp()
    return smsCode()
  }),

  row(mine.collectionCancel, () => actionsCollectedBy(owner)[0]),
  row(mine.feedbackdetail, () => feedbackFrom(owner)[0]),
]
