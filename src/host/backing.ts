import { settings } from '@/settings'

/** What the browser says that it runs on; undefined on a desk. A tablet counts as a phone. */
export function platformOf({
  userAgent,
  maxTouchPoints,
}: Pick<Navigator, 'userAgent' | 'maxTouchPoints'>) {
  if (/Android|HarmonyOS|OpenHarmony/.test(userAgent)) return 'android'
  if (/iPhone|iPad/.test(userAgent)) return 'ios'
  // Asked for desktop sites, a phone calls itself a computer: only the touch screen gives it away.
  if (maxTouchPoints < 2) return undefined
  if (userAgent.includes('Macintosh')) return 'ios'
  // Large tablets ask by themselves. A laptop may have such a screen too, beside something finer.
  const isTablet = userAgent.includes('X11; Linux') && matchMedia('(pointer: coarse)').matches
  return isTablet ? 'android' : undefined
}

/**
 * Whether the app is tried out on the machine that serves it, with the backend in a box. Only there
 * may an address choose the phone or bring words, and a frame hold one: elsewhere anybody sends links.
 */
export const isForTrial =
  !settings.baseURL && /^(localhost|127\.0\.0\.1|\[::1\])$/.test(location.hostname)

/** Whether the app runs in a phone's browser. */
export const isOnPhone = !!platformOf(navigator) && (self === top || !isForTrial)

const chosen = isForTrial ? new URLSearchParams(location.search).get('phone') : null

/**
 * The one decision: the app uses the real phone when it runs on one, else the simulated one.
 * `?phone=real` or `?phone=simulated` in the address overrules it on trial. Nothing made up reaches a
 * real backend, and nobody's contacts: with one, a desk counts as a phone too.
 */
export const isRealPhone = chosen ? chosen === 'real' : isOnPhone || Boolean(settings.baseURL)

/**
 * A facility's backing on the phone that the app runs on. The simulated one gives the shape that
 * the real one must have. Both are evaluated: what starts to listen is wrapped in a function.
 */
export const backing = <Shape>(both: { simulated: Shape; real: NoInfer<Shape> }): Shape =>
  isRealPhone ? both.real : both.simulated
