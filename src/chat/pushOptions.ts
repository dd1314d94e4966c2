import { settings } from '@/settings'

/** Which phone makers' push services bring chat notifications, and the app's names there. */
export const pushOptions = {
  ...settings.push,
  enableHWPush: true,
  enableVIVOPush: true,
  enableHonorPush: true,
}
