import { backing } from './backing'
import { Failure, ignoreFailure } from './failure'
import { browserGuard } from './permissions/real'
import { simulatedGuard } from './permissions/simulated'
import { androidApiLevel } from './system'

export type Permission =
  | 'location'
  | 'motion'
  | 'camera'
  | 'album'
  | 'microphone'
  | 'contacts'
  | 'phone'
  | 'phoneState'
  | 'calendar'
  | 'reminders'
  | 'notifications'

/**
 * What the user has decided. `limited`: some pictures only. `refused`: the system asks once more.
 * `never`: only the settings change it. Missing: the user was never asked.
 */
export type Grant = 'allowed' | 'limited' | 'refused' | 'never'

/** The part of the system that asks the user, and remembers the answers. */
export interface Guard {
  grant: (permission: Permission) => Grant | undefined
  /** Settles when the user has decided. */
  ask: (permission: Permission) => Promise<void>
  /** It can't put any question. */
  isBroken: () => boolean
}

const guard = backing({ simulated: () => simulatedGuard, real: browserGuard })()

/** How Android names what it guards, and how the app names it on iOS. */
const names: Record<string, Permission> = {
  'android.permission.ACCESS_FINE_LOCATION': 'location',
  'android.permission.ACCESS_COARSE_LOCATION': 'location',
  'android.permission.ACTIVITY_RECOGNITION': 'motion',
  'android.permission.CAMERA': 'camera',
  'android.permission.READ_EXTERNAL_STORAGE': 'album',
  'android.permission.WRITE_EXTERNAL_STORAGE': 'album',
  'android.permission.READ_MEDIA_IMAGES': 'album',
  'android.permission.READ_MEDIA_VIDEO': 'album',
  'android.permission.RECORD_AUDIO': 'microphone',
  'android.permission.READ_CONTACTS': 'contacts',
  'android.permission.CALL_PHONE': 'phone',
  'android.permission.READ_PHONE_STATE': 'phoneState',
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

/** Android's name for the album, which changed with API level 33. */
export const albumPermission = (use: 'READ' | 'WRITE' = 'READ') =>
  `android.permission.${androidApiLevel() >= 33 ? 'READ_MEDIA_IMAGES' : `${use}_EXTERNAL_STORAGE`}`

/** Whether a picker needs the camera's permission: a browser's own dialog needs none of ours. */
export const pickersNeedCamera = backing({ simulated: true, real: false })

/** The permission that any of its names stands for. */
export const permissionNamed = (name: string): Permission | undefined =>
  Object.hasOwn(names, name) ? names[name] : undefined

/** What was decided on a permission, by any of its names. The app may not have what has no name. */
export function grantOf(name: string): Grant | undefined {
  const permission = permissionNamed(name)
  return permission ? guard.grant(permission) : 'never'
}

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
  lastRequest = request.catch(ignoreFailure)
  return request
}

async function ask(wanted: string[]): Promise<PermissionResult> {
  if (guard.isBroken()) {
    throw new Failure('unavailable', 'requestPermissions:fail', { code: -1 })
  }
  const open = new Set(wanted.filter(canAsk).map((name) => names[name]))
  try {
    if (open.size) listeners.forEach(({ shown }) => shown(wanted))
    for (const permission of open) await guard.ask(permission)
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
