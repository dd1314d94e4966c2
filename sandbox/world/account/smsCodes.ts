import { newId, now, seeded } from '../state'

interface SmsCode {
  phone: string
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

/** Sends a code and answers its id. What was sent shows on the phone frame. */
export function sendCode(phone: string) {
  const id = newId()
  const code = String(Math.floor(Math.random() * 1e6)).padStart(6, '0')
  codes().set(id, { phone, code, sentAt: now(), passed: false, spent: false, wrongGuesses: 0 })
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
export function checkCode(id: string, phone: string, code: string): keyof typeof codeFailures {
  const sent = codes().get(id)
  if (!sent || sent.phone !== phone) return 'wrong'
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
export const lastCodeOf = (phone?: string) =>
  [...codes().values()].filter((sent) => !phone || sent.phone === phone).at(-1)?.code
