import { lastCodeOf, lastSent } from '../../world/account/smsCodes'
import { button } from '../../controls'
import { refuse } from '../../answer'

/** The latest code sent by SMS: to this number, or to any. */
export const lastCode = (phone?: string) => lastCodeOf(phone)

export const controls = [
  // On a network, several phones may sign in at the same time.
  button('查看最新短信验证码', () => {
    const { phone, code } = lastSent() ?? refuse('还没有发出过验证码')
    return `${phone} 收到 ${code}`
  }),
]
