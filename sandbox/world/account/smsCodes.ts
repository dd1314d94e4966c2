import { newId, now, seeded } from '../state'

interface SmsCode {
  phone: string
  code: string
  sentAt: number
  /** Was typed rightly; what it allows may follow. */
  passed: boolean
  spent: boolean
}

const codes = seeded(() => new Map<string, SmsCode>())
const validFor = 5 * 60_000

/** Sends a code and answers its id. What was sent shows on the phone frame. */
export function sendCode(phone: string) {
  const id = newId()
  const code = String(Math.floor(Math.random() * 1e6)).padStart(6, '0')
  codes().set(id, { phone, code, sentAt: now(), passed: false, spent: false })
  return id
}

const isStale = ({ sentAt, spent }: SmsCode) => spent || now() - sentAt > validFor

/** What the user reads when a code was checked. */
export const codeFailures = {
  right: '',
  wrong: '验证码错误',
  expired: '验证码已失效，请重新获取',
}

/** Checks a code with its id and phone. It stays good until it is spent. */
export function checkCode(id: string, phone: string, code: string): keyof typeof codeFailures {
  const sent = codes().get(id)
  if (!sent || sent.phone !== phone) return 'wrong'
  if (isStale(sent)) return 'expired'
  sent.passed ||= sent.code === code
  return sent.code === code ? 'right' : 'wrong'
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
