import { accountByPhone } from '../world/accounts'
import * as lessons from '../world/lessons'
import { finish } from './orders'

/** Begins a lesson of the demo user, or of another one. Answers its order number. */
export function start({ phone = '13800138000', minutes = 60, atHome = true } = {}) {
  const user = accountByPhone(phone)
  if (!user) throw new Error(`Nobody has the number ${phone}`)
  return lessons.startLesson({ userId: user.id, minutes, atHome })
}

export const end = finish

/** What the app has handed in of a lesson's recording. */
export const recording = lessons.recordingOf
