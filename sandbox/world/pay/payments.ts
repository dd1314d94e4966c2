import { randomUUID } from 'node:crypto'
import { refuse } from '../../answer'
import { now, seeded } from '../state'

export const methodNames = { alipay: '支付宝支付', wechat: '微信支付', nothing: '无需支付' }
export type PayMethod = keyof typeof methodNames

/** What somebody owes for anything that the app sells. */
export interface Bill {
  /** The order's number. */
  number: string
  userId: string
  subject: string
  /** In yuan. */
  amount: number
  /** Infinity: it has no deadline. */
  payUntil: number
  /** Why it can't be paid now, in words for the user. */
  obstacle: () => string | undefined
  onPaid: () => void
}

interface Payment {
  at: number
  method: PayMethod
}

const bills = seeded(() => new Map<string, Bill>())
const payments = seeded(() => new Map<string, Payment>())
/** Payments that wait in a wallet, by the secret that opens them there. */
const inWallets = seeded(
  () => new Map<string, { bill: Bill; method: PayMethod; isPaid?: boolean }>(),
)

/** With `payment` it was paid long ago. */
export function issueBill(bill: Bill, payment?: Payment) {
  // Any other would count as paid.
  if (!(bill.amount >= 0)) throw new Error(`A bill over ${bill.amount}`)
  bills().set(bill.number, bill)
  if (payment) payments().set(bill.number, payment)
}

export function billOf(userId: string, number: string) {
  const bill = bills().get(number)
  return bill?.userId === userId ? bill : refuse('订单不存在')
}

export const paymentOf = ({ number }: Bill) => payments().get(number)

const obstacleOf = (bill: Bill) => {
  if (paymentOf(bill)) return '订单已支付，请勿重复支付'
  if (now() >= bill.payUntil) return '订单已超过支付时间，请重新下单'
  return bill.obstacle()
}

/** Refuses a bill that is paid, too old, or for something that is gone. */
export function checkPayable(bill: Bill) {
  const obstacle = obstacleOf(bill)
  if (obstacle) refuse(obstacle)
}

function settle(bill: Bill, method: PayMethod) {
  payments().set(bill.number, { at: now(), method })
  bill.onPaid()
}

/** Confirms a bill on which nothing is due. */
export function confirmFree(bill: Bill) {
  checkPayable(bill)
  if (bill.amount > 0) refuse('订单尚未支付，请选择支付方式')
  settle(bill, 'nothing')
}

/** Hands a bill over to a wallet and answers the secret that opens it there. */
export function toWallet(bill: Bill, method: PayMethod) {
  checkPayable(bill)
  if (bill.amount <= 0) refuse('订单无需支付')
  const secret = randomUUID().replaceAll('-', '')
  inWallets().set(secret, { bill, method })
  return secret
}

export const billInWallet = (secret: string) => inWallets().get(secret)?.bill

/** The user has paid in the wallet. False: the wallet gives the money back at once. */
export function payInWallet(secret: string) {
  const opened = inWallets().get(secret)
  // A wallet that missed the answer asks again.
  if (opened?.isPaid) return true
  if (!opened || obstacleOf(opened.bill)) return false
  settle(opened.bill, opened.method)
  opened.isPaid = true
  return true
}
