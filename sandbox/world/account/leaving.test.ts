import { beforeEach, expect, it } from 'vitest'
import { accountRemove } from '../../../src/api/account'
import { callAs, once } from '../../asApp'
import { reset } from '../../control'
import { settleUp } from '../../control/account/leaving'
import { startLesson } from '../orders/lessons'
import { complain } from '../safety/complaints'
import { payIn } from '../wallet/balance'
import { accountByPhone, register } from './accounts'
import { lastCodeOf, sendCode } from './smsCodes'

const phone = '13900001111'
const report = { type: 1, serviceId: '', cause: '其他', content: '', imgUrls: '' }

beforeEach(reset)

it.each<[string, (userId: string) => unknown]>([
  ['未完成的订单', (userId) => startLesson({ userId, atHome: false, minutes: 60 })],
  // What is left over, 2.50, can't be withdrawn.
  ['还有余额', (userId) => payIn(userId, 12.5, '红包')],
  ['处理中的投诉', (userId) => complain(userId, report)],
])('keeps an account until it is settled: %s', async (obstacle, begin) => {
  begin(register(phone).account.id)
  callAs(phone)
  const proof = { uuid: sendCode(phone), code: lastCodeOf(phone)! }
  await expect(accountRemove(proof, once)).rejects.toThrow(obstacle)
  settleUp(phone)
  await accountRemove(proof, once)
  expect(accountByPhone(phone)).toBeUndefined()
})
