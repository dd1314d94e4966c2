import type { RightCode } from '../../../src/api/driftNotes'
import { button, choice } from '../../controls'
import { register, userWith } from '../../world/account/accounts'
import { acceptInvitation } from '../../world/account/invitations'
import { extendRight, setEndOfRight } from '../../world/rewards/rights'
import { newId, now } from '../../world/state'

/** A month of it, as if it had been bought. */
export const grantRight = (code: RightCode, phone?: string) =>
  extendRight(userWith(phone), code, 1, 'month')

export const endRight = (code: RightCode, phone?: string) =>
  setEndOfRight(userWith(phone), code, now())

/** Somebody registers with the user's code. */
export function friendJoins(phone?: string) {
  const { account } = register(`137${newId().slice(-8)}`)
  acceptInvitation(account, userWith(phone))
}

const codes = { 约教练: 'sorvek_user', 动动: 'dong_dong', 搭子: 'pair_link' } as const

export const controls = [
  choice('赠送一个月特权', codes, ({ user }, code) => grantRight(code, user.phone)),
  choice('特权到期', codes, ({ user }, code) => endRight(code, user.phone)),
  button('好友用邀请码注册', ({ user }) => friendJoins(user.phone)),
]
