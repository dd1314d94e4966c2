import { lastCodeOf } from '../../world/account/smsCodes'
import { button } from '../../controls'
import { refuse } from '../../answer'

/** The latest code sent by SMS: to this number, or to any. */
export const lastCode = (phone?: string) => lastCodeOf(phone)

export const controls = [
  button('查看最新短信验证码', () => lastCode() ?? refuse('还没有发出过验证码')),
]
