import { settings } from '@/settings'

/** What the browser says that it runs on; undefined on a desk. A tablet counts as a phone. */
export function platformOf({
  userAgent,
  maxTouchPoints,
}: Pick<Navigator, 'userAgent' | 'maxTouchPoints'>) {
  if (/Android|HarmonyOS|OpenHarmony/.test(userAgent)) return 'android'
  // Asked for desktop sites, iOS calls itself a Mac: only the touch screen gives it away.
  const isTouchMac = userAgent.includes('Macintosh') && maxTouchPoints > 1
  return /iPhone|iPad/.test(userAgent) || isTouchMac ? 'ios' : undefined
}

/** Whether the app is the top window of a phone's browser. */
export const isOnPhone = self === top && !!platformOf(navigator)

/** Links come from anybody, so only a build with the phone frame, for the backend in a box, obeys. */
const chosen = settings.baseURL ? null : new URLSearchParams(location.search).get('phone')

/**
 * The one decision: the app uses the real phone when it runs on one, else the simulated one.
 * `?phone=real` or `?phone=simulated` in the address overrules it.
 */
export const isRealPhone = chosen ? chosen === 'real' : isOnPhone

/**
 * A facility's backing on the phone that the app runs on. The simulated one gives the shape that
 * the real one must have. Both are evaluated: what starts to listen is wrapped in a function.
 */
export const backing = <Shape>(both: { simulated: Shape; real: NoInfer<Shape> }): Shape =>
  isRealPhone ? both.real : both.simulated
