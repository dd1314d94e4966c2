import dayjs from 'dayjs'
import type { RightCode } from '../../../src/api/driftNotes'
import { rightFlags, rightNames } from '../../../src/api/rights'
import { refuse } from '../../answer'
import { accountById, type Account } from '../account/accounts'
import { issueBill } from '../pay/payments'
import { later, newId, now, seeded } from '../state'
import { sellInAppStore } from '../wallet/appStore'

/** Yuan a month. */
export const rights = {
  sorvek_user: { androidPrice: 19.9, iosPrice: 25 },
  dong_dong: { androidPrice: 12.9, iosPrice: 18 },
  pair_link: { androidPrice: 16.9, iosPrice: 22 },
} as const satisfies Record<RightCode, object>

export const productIdOf = (code: RightCode) => `sorvek.right.${code}`

/** By user and right. */
const terms = seeded(() => new Map<string, { end: number; callOff: () => void }>())
const termOf = (account: Account, code: RightCode) => terms().get(`${account.id} ${code}`)

export const holdsRight = (account: Account, code: RightCode) => account[rightFlags[code]]

export const endOfRight = (account: Account, code: RightCode) =>
  holdsRight(account, code) ? termOf(account, code)?.end : undefined

export function setEndOfRight(account: Account, code: RightCode, end: number) {
  const flag = rightFlags[code]
  termOf(account, code)?.callOff()
  account[flag] = end > now()
  const callOff = later(Math.max(end - now(), 0), () => void (account[flag] = false))
  terms().set(`${account.id} ${code}`, { end, callOff })
}

/** A right has one end, however it was got: more time is added behind what is left. */
export function extendRight(account: Account, code: RightCode, by: number, unit: 'day' | 'month') {
  const from = endOfRight(account, code) ?? now()
  setEndOfRight(account, code, dayjs(from).add(by, unit).valueOf())
}

function addMonth(userId: string, code: RightCode) {
  const account = accountById(userId)
  if (account) extendRight(account, code, 1, 'month')
}

for (const code of Object.keys(rights) as RightCode[]) {
  sellInAppStore({
    productId: productIdOf(code),
    name: `${rightNames[code]}（1个月）`,
    price: rights[code].iosPrice,
    deliver: (userId) => addMonth(userId, code),
  })
}

/** Answers the number of the bill. An iPhone orders too, and then pays in the App Store instead. */
export function orderRight(userId: string, code: RightCode, seenPrice: number) {
  const { androidPrice, iosPrice } = rights[code]
  if (seenPrice !== androidPrice && seenPrice !== iosPrice) refuse('特权价格已更新，请重新进入')
  const number = newId()
  issueBill({
    number,
    userId,
    subject: `${rightNames[code]}（1个月）`,
    amount: seenPrice,
    payUntil: now() + 15 * 60_000,
    obstacle: () => undefined,
    onPaid: () => addMonth(userId, code),
  })
  return number
}
