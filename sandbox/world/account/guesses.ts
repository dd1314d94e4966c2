import { refuse } from '../../answer'
import { now, seeded } from '../state'
import type { Account } from './accounts'

/** Wrong guesses in a row, by who guesses at what. */
const guesses = seeded(() => new Map<string, { wrong: number; until: number }>())
const mostWrong = 5
const minutes = 10

/** Once the secret is another one. */
export const forgetGuesses = ({ id }: Pick<Account, 'id'>, thing: string) =>
  void guesses().delete(`${id} ${thing}`)

/**
 * Refuses a wrong guess at a secret in the given words, and after five of them any for a while.
 * `thing` tells one secret from the others.
 */
export function checkGuess(
  { id }: Pick<Account, 'id'>,
  thing: string,
  isRight: () => boolean,
  words: string,
) {
  const key = `${id} ${thing}`
  const { wrong = 0, until = 0 } = guesses().get(key) ?? {}
  if (now() < until) refuse(`错误次数过多，请${Math.ceil((until - now()) / 60_000)}分钟后再试`)
  if (isRight()) return void guesses().delete(key)
  const isLast = wrong + 1 === mostWrong
  guesses().set(
    key,
    isLast ? { wrong: 0, until: now() + minutes * 60_000 } : { wrong: wrong + 1, until: 0 },
  )
  refuse(words)
}
