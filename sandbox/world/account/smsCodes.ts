import { randomInt, randomUUID } from 'node:crypto'
import dayjs from 'dayjs'
import { refuse } from '../../answer'
import { now, seeded } from '../state'

/** A code that was asked for to sign in changes no account, and the other way round. */
export type Purpose = 'login' | 'account'

interface SmsCode {
  phone: string
  /** An account, or the machine on which nobody has signed in. */
  asker: string
  purpose: Purpose
  code: string
  sentAt: number
  /** Was typed rightly; what it allows may follow. */
  passed: boolean
  spent: boolean
  wrongGuesses: number
}

const codes = seeded(() => new Map<string, SmsCode>())
const validFor = 5 * 60_000
const mostGuesses = 5
/** Between two codes to one number; the app counts down from 60 seconds. */
const pause = 50_000
const mostInADay = 10

/**
 * Sends a code and answers its id, which only the asker learns: strangers who know the number use up
 * neither its owner's codes nor the guesses at them. What was sent shows on the phone frame. Asked
 * again at once, it names the code that is on its way.
 */
export function sendCode(phone: string, purpose: Purpose = 'account', asker = '') {
  const earlier = [...codes()].filter(([, sent]) => sent.phone === phone && sent.asker === asker)
  const [lastId, last] = earlier.at(-1) ?? []
  const wait = last ? last.sentAt + pause - now() : 0
  if (last && wait > 0) {
    if (last.purpose === purpose && !isStale(last)) return lastId!
    refuse(`验证码发送太频繁，请${Math.ceil(wait / 1000)}秒后再试`)
  }
  if (earlier.filter(([, { sentAt }]) => dayjs(sentAt).isSame(now(), 'day')).length >= mostInADay)
    refuse('该号码今日获取验证码次数已达上限，请明天再试')

  for (const [, sent] of earlier) sent.spent = true
  const id = randomUUID()
  const code = String(randomInt(1e6)).padStart(6, '0')
  const state = { passed: false, spent: false, wrongGuesses: 0 }
  codes().set(id, { phone, asker, purpose, code, sentAt: now(), ...state })
  return id
}

const isStale = ({ sentAt, spent, wrongGuesses }: SmsCode) =>
  spent || wrongGuesses >= mostGuesses || now() - sentAt > validFor

/** What the user reads when a code was checked. */
export const codeFailures = {
  right: '',
  wrong: '验证码错误',
  expired: '验证码已失效，请重新获取',
}

/** Checks a code with its id and phone. It stays good until it is spent or guessed at too often. */
export function checkCode(
  id: string,
  phone: string,
  code: string,
  purpose: Purpose = 'account',
): keyof typeof codeFailures {
  const sent = codes().get(id)
  if (sent?.phone !== phone || sent.purpose !== purpose) return 'wrong'
  if (isStale(sent)) return 'expired'
  if (sent.code !== code) {
    sent.wrongGuesses++
    return 'wrong'
  }
  sent.passed = true
  return 'right'
}

/** Whether the phone's code was typed rightly before and is still good. */
export function hasPassed(id: string, phone: string) {
  const sent = codes().get(id)
  return sent?.phone === phone && sent.passed && !isStale(sent)
}

export function spendCode(id: string) {
  const sent = codes().get(id)
  if (sent) sent.spent = true
}

/** The latest code that a phone received, or any phone. */
export const lastSent = (phone?: string) =>
  [...codes().values()].findLast((sent) => !phone || sent.phone === phone)
export const lastCodeOf = (phone?: string) => lastSent(phone)?.code
