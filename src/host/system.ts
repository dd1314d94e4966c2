import { app } from '@/app.config'
import { device } from './device'

/** What the phone tells of itself and of the installed app. */
export const systemInfo = () => ({
  platform: device.platform,
  brand: device.brand,
  version: app.version,
})

/** Px of a length in rpx, for code that measures or draws. */
export const rpxToPx = (rpx: number) =>
  (rpx * parseFloat(getComputedStyle(document.documentElement).fontSize)) / 100

/** A length in rpx for an inline style or a control's size. */
export const rpx = (length: number) => `${length / 100}rem`
