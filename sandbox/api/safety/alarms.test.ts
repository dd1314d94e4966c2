import { beforeEach, expect, it } from 'vitest'
import { textMessage } from '../../../src/api/safety'
import { callAs } from '../../asApp'
import { reset } from '../../control'
import { demoUser, userWith } from '../../world/account/accounts'
import { addContact } from '../../world/account/contacts'
import { messagesFor } from '../../world/safety/alarms'

const send = (emergencyPhone: string) =>
  textMessage({ params: { emergencyPhone, address: '', realName: '冒名', userPhone: '10086' } })

beforeEach(() => {
  reset()
  callAs()
  addContact(userWith(), { name: '妈妈', mobile: '13700000001' })
})

it('writes to nobody when a number is not the user’s contact', async () => {
  await expect(send('13700000001,13700000002')).rejects.toThrow('只能通知您的紧急联系人')
  expect(messagesFor(demoUser.id)).toEqual([])
})

it('writes once to a contact, in the account’s own name', async () => {
  await send('13700000001,13700000001')
  expect(messagesFor(demoUser.id)).toMatchObject([
    { to: '13700000001', text: expect.stringContaining('苏小满（13800138000）') },
  ])
})
