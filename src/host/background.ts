import { backing } from './backing'
import { addControls, device } from './device'
import { failAs, ignoreFailure } from './failure'
import { askUser } from './overlays'
import { grantOf } from './permissions'

// What the system lets the app do while nobody touches it.

/** The notification under which something goes on in the background. */
export interface Notice {
  contentTitle: string
  contentText: string
  /** A picture of the app's package. */
  smallIconPath?: string
}

declare module './device' {
  interface Device {
    /** The system doesn't put the app to sleep to save the battery. */
    batteryExempt: boolean
    /** The app keeps the screen from going dark. */
    screenKeptOn: boolean
  }
}

addControls({ batteryExempt: true })
// It doesn't outlive the app.
device.screenKeptOn = false

/** They are until the user has said no. */
export const areNotificationsEnabled = () => (grantOf('push') ?? 'allowed') === 'allowed'

export const isIgnoringBatteryOptimizations = () => device.batteryExempt

/** Has the system ask the user. */
export async function requestIgnoreBatteryOptimizations() {
  device.batteryExempt ||= await askUser({
    title: '要允许应用始终在后台运行吗？',
    content: '允许后可能会缩短电池的续航时间。',
    confirmText: '允许',
    cancelText: '拒绝',
  })
}

/** Until the answer is called. */
export const keepScreenOn = backing({
  simulated: () => {
    device.screenKeptOn = true
    return (): void => void (device.screenKeptOn = false)
  },
  real: () => {
    const request = () =>
      navigator.wakeLock?.request().catch(failAs('unavailable')).catch(ignoreFailure)
    let lock = request()
    // A browser takes the lock away whenever the page is hidden.
    const renew = () => document.hidden || (lock = request())
    document.addEventListener('visibilitychange', renew)
    return () => {
      document.removeEventListener('visibilitychange', renew)
      void lock?.then((held) => held?.release())
    }
  },
})
