import { accountByPhone, demoUser, userWith } from '../../world/account/accounts'
import { button, typed } from '../../controls'
import { refuse } from '../../answer'

/** Bans an account; its owner is signed out within seconds. */
export const ban = (phone?: string) => void (userWith(phone).status = 0)
export const unban = (phone?: string) => void (userWith(phone).status = 1)

export const controls = [
  button('封禁账号', ({ user }) => ban(user.phone)),
  // Whoever was banned is no longer signed in.
  typed('解除封禁', demoUser.phone, (_, phone) =>
    unban(accountByPhone(phone)?.phone ?? refuse('该手机号尚未注册')),
  ),
]
