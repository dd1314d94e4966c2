import { randomBytes, randomUUID, scryptSync, timingSafeEqual } from 'node:crypto'
import type { Account } from './accounts'
import { checkGuess, forgetGuesses } from './guesses'
import { spendCode } from './smsCodes'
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
  forgetGuesses(account, guarded)
  // The code that allowed this moves no account besides.
  for (const [pass, { userId }] of passes()) if (userId === account.id) spendPass(pass)
}

/** Refuses a wrong password in the given words. */
export function checkPassword(account: Account, guarded: Guarded, password: string, words: string) {
  const known = passwords().get(keyOf(account, guarded))
  const isRight = () => !!known && timingSafeEqual(known.hash, scryptSync(password, known.salt, 32))
  checkGuess(account, guarded, isRight, words)
}

/** Who has proved to hold the current number may move the account to another one. */
const passes = seeded(() => new Map<string, { userId: string; codeId: string }>())

export function issuePass(account: Account, codeId: string) {
  const pass = randomUUID()
  passes().set(pass, { userId: account.id, codeId })
  return pass
}

/** The code that it was issued for sets no password after that. */
export function isPass(account: Account, pass = '') {
  const issued = passes().get(pass)
  if (issued?.userId !== account.id) return false
  spendCode(issued.codeId)
  return true
}
export const spendPass = (pass = '') => passes().delete(pass)
