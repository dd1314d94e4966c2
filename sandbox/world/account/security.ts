import { randomBytes, randomUUID, scryptSync, timingSafeEqual } from 'node:crypto'
import type { Account } from './accounts'
import { seeded } from '../state'

/** What an account guards with a password of its own. */
export type Guarded = 'withdraw' | 'minors'

const flags = { withdraw: 'issetWithdrawPassword', minors: 'isNotAgePass' } as const

interface Hash {
  salt: Buffer
  hash: Buffer
}

const passwords = seeded(() => new Map<string, Hash>())
const keyOf = (account: Account, guarded: Guarded) => `${account.id} ${guarded}`

export function setPassword(account: Account, guarded: Guarded, password: string) {
  const salt = randomBytes(16)
  passwords().set(keyOf(account, guarded), { salt, hash: scryptSync(password, salt, 32) })
  account[flags[guarded]] = 1
}

export function isPassword(account: Account, guarded: Guarded, password: string) {
  const known = passwords().get(keyOf(account, guarded))
  if (!known || typeof password !== 'string') return false
  return timingSafeEqual(known.hash, scryptSync(password, known.salt, 32))
}

/** Who has proved to hold the current number may move the account to another one. */
const passes = seeded(() => new Map<string, string>())

export function issuePass(account: Account) {
  const pass = randomUUID()
  passes().set(pass, account.id)
  return pass
}

export const isPass = (account: Account, pass = '') => passes().get(pass) === account.id
export const spendPass = (pass = '') => passes().delete(pass)
