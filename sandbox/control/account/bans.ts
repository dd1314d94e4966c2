import { userWith } from '../../world/account/accounts'

/** Bans an account; its owner is signed out within seconds. */
export const ban = (phone?: string) => void (userWith(phone).status = 0)
export const unban = (phone?: string) => void (userWith(phone).status = 1)
