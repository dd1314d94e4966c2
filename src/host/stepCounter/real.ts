import { parseJson } from '../json'
import { keepText, keptText } from '../storage'
import { stepDetector } from './stepDetector'

// No browser tells the phone's own count: these are the steps taken while the app was open.

const storageKey = 'steps'

/** "Sun Dec 27 2026": Beijing's day, for which the backend counts the steps. */
const today = () =>
  new Date()
    .toLocaleDateString('en-US', {
      timeZone: 'Asia/Shanghai',
      weekday: 'short',
      month: 'short',
      day: '2-digit',
      year: 'numeric',
    })
    .replaceAll(',', '')

function keptSteps() {
  const kept = parseJson(keptText(storageKey) ?? '') as { day?: string; count?: number } | undefined
  return (kept?.day === today() && Number(kept.count)) || 0
}

const stepsIn = stepDetector()

function sense({ accelerationIncludingGravity: pull, timeStamp }: DeviceMotionEvent) {
  if (!pull || pull.x === null) return
  const steps = stepsIn(Math.hypot(pull.x, pull.y ?? 0, pull.z ?? 0), timeStamp)
  if (!steps) return
  const count = keptSteps() + steps
  keepText(storageKey, JSON.stringify({ day: today(), count }))
}

/** Today's steps. The sensor is listened to from the first question on. */
export function sensedSteps() {
  addEventListener('devicemotion', sense)
  return keptSteps()
}
