import { lastCodeOf } from '../../world/account/smsCodes'

/** The latest code sent by SMS: to this number, or to any. */
export const lastCode = (phone?: string) => lastCodeOf(phone)
