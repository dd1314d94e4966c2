import { refuse } from '../../answer'
import type { Account } from '../account/accounts'
import { checkPassword } from '../account/security'
import { seeded } from '../state'
import { takeConsent, type Holder } from './alipay'
import { balanceEntriesOf, enter, fundsOf } from './balance'
import { toFen } from './money'

export const withdrawalStates = {
  inReview: '审核中',
  onItsWay: '打款中',
  arrived: '提现成功',
  failed: '提现失败',
}
type State = keyof typeof withdrawalStates

/** Money leaves in multiples of so many yuan. */
export const withdrawalUnit = 10

/** Where each user's money goes. */
const payees = seeded(() => new Map<string, Holder>())
/** By the number of their row in the ledger. Those from before the world began have arrived. */
const states = seeded(() => new Map<string, State>())

export const payeeOf = (userId: string) => payees().get(userId)

export function bindPayee(userId: string, accountNo: string) {
  if (payeeOf(userId)) refuse('已绑定支付宝账户，请先解绑')
  payees().set(userId, takeConsent(userId, accountNo))
}

interface Named {
  accountNo: string
  accountType: number
}

function checkPayee(userId: string, { accountNo, accountType }: Named) {
  if (accountType !== 1 || payeeOf(userId)?.accountNo !== accountNo) refuse('收款账户未绑定')
}

export function unbindPayee(userId: string, account: Named) {
  checkPayee(userId, account)
  payees().delete(userId)
}

export const withdrawalsOf = (userId: string) =>
  balanceEntriesOf(userId)
    .filter(({ kind }) => kind === 'withdrawal')
    .map(({ number, at, fen }) => ({
      number,
      at,
      fen: -fen,
      state: states().get(number) ?? 'arrived',
    }))

/** The money leaves the balance at once, so that it can't be asked for twice. */
export function payOut(user: Account, yuan: number, account: Named, password: string) {
  if (!user.isRealName) refuse('请先完成实名认证')
  if (!user.issetWithdrawPassword) refuse('请先设置提现密码')
  checkPassword(user, 'withdraw', password, '提现密码错误')
  checkPayee(user.id, account)
  if (!(yuan > 0) || yuan % withdrawalUnit) refuse(`提现金额必须是${withdrawalUnit}的倍数`)
  const fen = toFen(yuan)
  if (fen > fundsOf(user.id)) refuse('可提现金额不足')
  const entry = enter({ userId: user.id, kind: 'withdrawal', subject: '提现到支付宝', fen: -fen })
  states().set(entry.number, 'inReview')
}

export const openWithdrawalsOf = (userId: string) =>
  withdrawalsOf(userId).filter(({ state }) => state === 'inReview' || state === 'onItsWay')

/** The one that has waited longest. */
const openWithdrawal = (userId: string) =>
  openWithdrawalsOf(userId).at(-1) ?? refuse('没有处理中的提现')

export function moveWithdrawalOn(userId: string) {
  const { number, state } = openWithdrawal(userId)
  const next = state === 'inReview' ? 'onItsWay' : 'arrived'
  states().set(number, next)
  return withdrawalStates[next]
}

export function failWithdrawal(userId: string) {
  const { number, fen } = openWithdrawal(userId)
  states().set(number, 'failed')
  enter({ userId, kind: 'reward', subject: '提现失败退回', fen })
}
