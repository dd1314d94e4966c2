import { backing } from './backing'
import { leavesPhone } from './device'
import { isIos } from './system'

const vibrate = backing({
  simulated: (ms: number) => leavesPhone('vibration', ms),
  // Not every browser has a motor to offer.
  real: (ms: number) => void navigator.vibrate?.(ms),
})

let last = -Infinity

/** A notch under the finger. Android's motor takes its time, and would hum if it got every one. */
export function feelNotch() {
  if (isIos()) return vibrate(10)
  if (Date.now() - last < 80) return
  last = Date.now()
  vibrate(50)
}
