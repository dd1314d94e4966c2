import { app } from '@/app.config'
import { backing, platformOf } from './backing'
import { device } from './device'

const phone = backing({
  simulated: () => ({ platform: device.platform, brand: device.brand }),
  real() {
    const platform = platformOf(navigator) ?? 'android'
    // Browsers keep an Android phone's maker to themselves.
    return { platform, brand: platform === 'ios' ? 'Apple' : 'Android' } as const
  },
})

export const isIos = () => phone().platform === 'ios'

export const isIpad = backing({
  simulated: () => device.model === 'iPad',
  // An iPad mostly calls itself a Mac.
  real: () => isIos() && /iPad|Macintosh/.test(navigator.userAgent),
})

/** Android's API level. A browser keeps it to itself, and guards the album alike on all of them. */
export const androidApiLevel = backing({ simulated: () => device.apiLevel, real: () => 34 })

/** What the phone tells of itself and of the installed app. */
export const systemInfo = () => ({ ...phone(), version: app.version })

/** The system by the name that the backend knows in the headers of a login and a payment. */
export const systemName = () => (isIos() ? 'ios' : 'Android')

/** The screen in the phone's own pixels: a phone is 375 of them wide, whatever the window's size. */
export function screenSize() {
  const { clientWidth, clientHeight } = document.getElementById('app')!
  return { width: 375, height: Math.round((clientHeight * 375) / clientWidth) }
}

/** What the status bar takes of the screen, in the same pixels. */
export const statusBarHeight = backing({
  simulated: () => 44,
  real() {
    const inset = getComputedStyle(document.documentElement).getPropertyValue('--status-bar')
    return Math.round(parseFloat(inset) / rpxToPx(2)) || 0
  },
})

/** Px of a length in rpx, for code that measures or draws. */
export const rpxToPx = (rpx: number) =>
  (rpx * parseFloat(getComputedStyle(document.documentElement).fontSize)) / 100

/** A length in rpx for an inline style or a control's size. */
export const rpx = (length: number) => `${length / 100}rem`
