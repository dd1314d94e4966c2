import { newId, now, seeded } from './state'

interface SmsCode {
  phone: string
  code: string
  sentAt: number
  spent: boolean
}

const codes = seeded(() => new Map<string, SmsCode>())
const validFor = 5 * 60_000

/** Sends a code and answers its id. What was sent shows on the phone frame. */
export function sendCode(phone: string) {
  const id = newId()
  const code = String(Math.floor(Math.random() * 1e6)).padStart(6, '0')
  codes().set(id, { phone, code, sentAt: now(), spent: false })
  return id
}

export type CodeVerdict = 'right' | 'wrong' | 'expired'

/** Checks a code with its id and phone. It stays good until it is spent. */
export function checkCode(id: string, phone: string, code: string): CodeVerdict {
  const sent = codes().get(id)
  if (!sent || sent.phone !== phone) return 'wrong'
  if (sent.spent || now() - sent.sentAt > validFor) return 'expired'
  return sent.code === code ? 'right' : 'wrong'
}

export function spendCode(id: string) {
  const sent = codes().get(id)
  if (sent) sent.spent = true
}

/** The latest code that a phone received. */
export const lastCodeOf = (phone: string) =>
  [...codes().values()].filter((sent) => sent.phone === phone).at(-1)?.code
