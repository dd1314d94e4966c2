import { button, choice, typed } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { issueInvoices } from '../../world/wallet/invoices'
import { moveApplicationOn, turnApplicationDown } from '../../world/wallet/minorRefunds'
import { failWithdrawal, moveWithdrawalOn } from '../../world/wallet/withdrawals'

/** In review → on its way → arrived. */
export const payOn = (phone?: string) => moveWithdrawalOn(userWith(phone).id)
/** Alipay doesn't take the money, which returns to the balance. */
export const bounce = (phone?: string) => failWithdrawal(userWith(phone).id)

/** A minors' refund: applied → in review → refunded. */
export const review = (phone?: string) => moveApplicationOn(userWith(phone).id)
export const turnDown = (reason: string, phone?: string) =>
  turnApplicationDown(userWith(phone).id, reason)

export const issue = (phone?: string) => issueInvoices(userWith(phone).id)

export const controls = [
  choice('提现', { 推进一步: payOn, 失败: bounce }, ({ user }, hand) => hand(user.phone)),
  button('未成年退款推进一步', ({ user }) => review(user.phone)),
  typed('驳回未成年退款', '关系证明不清晰，请重新上传', ({ user }, reason) =>
    turnDown(reason, user.phone),
  ),
  button('开出发票', ({ user }) => issue(user.phone)),
]
