import { addControls, device, isIos } from './device'
import { Failure } from './failure'
import { createOverlay } from './overlays'

export type Permission =
  | 'location'
  | 'camera'
  | 'album'
  | 'microphone'
  | 'contacts'
  | 'phone'
  | 'calendar'
  | 'reminders'
  | 'notifications'

/**
 * What the user has decided. `limited`: some pictures only. `refused`: the system asks once more.
 * `never`: only the settings change it. Missing: the user was never asked.
 */
export type Grant = 'allowed' | 'limited' | 'refused' | 'never'

declare module './device' {
  interface Device {
    permissions: Partial<Record<Permission, Grant>>
    /** Answers the system's permission dialogs in place of the user; `fail`: none can be shown. */
    permissionAnswer: 'ask' | 'allow' | 'refuse' | 'fail'
    /** The app is as after its installation: nobody was asked for anything. */
    forgetPermissions: () => void
  }
}

addControls({
  permissions: {},
  permissionAnswer: 'ask',
  forgetPermissions: () => void (device.permissions = {}),
})

/** How Android names what it guards, and how the app names it on iOS. */
const names: Record<string, Permission> = {
  'android.permission.ACCESS_FINE_LOCATION': 'location',
  'android.permission.ACCESS_COARSE_LOCATION': 'location',
  'android.permission.CAMERA': 'camera',
  'android.permission.READ_EXTERNAL_STORAGE': 'album',
  'android.permission.WRITE_EXTERNAL_STORAGE': 'album',
  'android.permission.READ_MEDIA_IMAGES': 'album',
  'android.permission.READ_MEDIA_VIDEO': 'album',
  'android.permission.RECORD_AUDIO': 'microphone',
  'android.permission.READ_CONTACTS': 'contacts',
  'android.permission.CALL_PHONE': 'phone',
  'android.permission.POST_NOTIFICATIONS': 'notifications',
  location: 'location',
  camera: 'camera',
  photoLibrary: 'album',
  record: 'microphone',
  contact: 'contacts',
  calendar: 'calendar',
  memo: 'reminders',
  push: 'notifications',
}

/** What was decided on a permission, by any of its names. The app may not have what has no name. */
export const grantOf = (name: string): Grant | undefined =>
  Object.hasOwn(names, name) ? device.permissions[names[name]] : 'never'

export const isAuthorized = (name: string) => grantOf(name) === 'allowed'

const canAsk = (name: string) => {
  const grant = grantOf(name)
  return grant === undefined || grant === 'refused'
}

interface RequestListener {
  /** The system's dialog is on the screen. */
  shown: (names: string[]) => void
  completed: () => void
}

const listeners = new Set<RequestListener>()

/** Tells of every request that raises the system's dialog. Answers how to stop it. */
export function onPermissionRequest(listener: RequestListener) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** Shows the system's dialog for one permission until the user has decided. */
async function decide(permission: Permission): Promise<Grant> {
  const isSecondTime = device.permissions[permission] === 'refused'
  const refusal = isIos() || isSecondTime ? 'never' : 'refused'
  if (device.permissionAnswer === 'allow') return 'allowed'
  if (device.permissionAnswer === 'refuse') return refusal

  const { default: card } = await import('./permissions/PermissionDialog.vue')
  // What the app shows meanwhile stands between the two: in the light, and under the dialog.
  const shade = createOverlay({ background: 'var(--mask-light)' })
  return new Promise((answer) => {
    const dialog = createOverlay({
      background: 'transparent',
      card,
      ofSystem: true,
      props: {
        permission,
        isSecondTime,
        onAnswer(grant?: Grant) {
          dialog.close()
          shade.close()
          answer(grant ?? refusal)
        },
      },
    })
    shade.show()
    dialog.show()
  })
}

export interface PermissionResult {
  granted: string[]
  /** Refused this time. */
  deniedPresent: string[]
  /** Refused for good: the system doesn't ask again. */
  deniedAlways: string[]
}

let lastRequest: Promise<unknown> = Promise.resolve()

/** Asks the user for what was not decided yet, one dialog after another. */
export function requestPermissions(wanted: string[]): Promise<PermissionResult> {
  const request = lastRequest.then(() => ask(wanted))
  lastRequest = request.catch(() => undefined)
  return request
}

async function ask(wanted: string[]): Promise<PermissionResult> {
  if (device.permissionAnswer === 'fail') {
    throw new Failure('unavailable', 'requestPermissions:fail', { code: -1 })
  }
  const open = new Set(wanted.filter(canAsk).map((name) => names[name]))
  try {
    if (open.size) listeners.forEach(({ shown }) => shown(wanted))
    for (const permission of open) device.permissions[permission] = await decide(permission)
  } finally {
    listeners.forEach(({ completed }) => completed())
  }
  const decided = (...grants: (Grant | undefined)[]) =>
    wanted.filter((name) => grants.includes(grantOf(name)))
  return {
    granted: decided('allowed', 'limited'),
    deniedPresent: decided('refused'),
    deniedAlways: decided('never'),
  }
}
