import { app } from '@/app.config'
import { device } from './device'

/** What the phone tells of itself and of the installed app. */
export const systemInfo = () => ({
  platform: device.platform,
  brand: device.brand,
  version: app.version,
})

/** The system by the name that the backend knows in the headers of a login and a payment. */
export const systemName = () => (device.platform === 'android' ? 'Android' : device.platform)

/** The screen in the phone's own pixels: a phone is 375 of them wide, whatever the window's size. */
export function screenSize() {
  const { clientWidth, clientHeight } = document.getElementById('app')!
  return { width: 375, height: Math.round((clientHeight * 375) / clientWidth) }
}

/** In the same pixels. */
export const statusBarHeight = 44

/** Px of a length in rpx, for code that measures or draws. */
export const rpxToPx = (rpx: number) =>
  (rpx * parseFloat(getComputedStyle(document.documentElement).fontSize)) / 100

/** A length in rpx for an inline style or a control's size. */
export const rpx = (length: number) => `${length / 100}rem`
