import { reactive } from 'vue'
import { isOnPhone } from '../backing'
import { failAs, ignoreFailure, onFailure, type Failure } from '../failure'
import type { Grant, Guard, Permission } from '../permissions'
import { isIos } from '../system'

/** Nobody refuses what a computer doesn't have: whoever opens it says that. */
const isMissing = (failure?: Failure) =>
  (failure?.cause as Error | undefined)?.name === 'NotFoundError'

async function mayCapture(wanted: MediaStreamConstraints) {
  const stream = navigator.mediaDevices?.getUserMedia(wanted).catch(failAs('unavailable'))
  // Where the connection isn't secure, there are no devices.
  if (!stream) return false
  return stream.then((opened) => {
    opened.getTracks().forEach((track) => track.stop())
    return true
  }, onFailure(isMissing))
}

/** What the browser remembers, where it tells. */
const stateOf = (permission: Permission) =>
  navigator.permissions
    ?.query({ name: guarded[permission]!.name })
    .catch(failAs('unavailable'))
    .catch(ignoreFailure)

/** A fix that is late is no refusal. On Android its time runs out while the question still stands. */
async function mayLocate(): Promise<boolean> {
  const fault = await new Promise<GeolocationPositionError | undefined>((answer) =>
    navigator.geolocation.getCurrentPosition(() => answer(undefined), answer, {
      maximumAge: Infinity,
      timeout: 1000,
    }),
  )
  if (!fault) return true
  const isOpen = async () => !isIos() && (await stateOf('location'))?.state === 'prompt'
  if (fault.code === fault.TIMEOUT && (await isOpen())) return mayLocate()
  return fault.code !== fault.PERMISSION_DENIED
}

/** Where the motion sensor is guarded, the browser puts its question only just after a tap. */
async function mayFeelMotion() {
  const sensor = window.DeviceMotionEvent as
    { requestPermission?: () => Promise<string> } | undefined
  if (!sensor?.requestPermission) return Boolean(sensor)
  const request = () =>
    sensor.requestPermission!().catch(failAs('unavailable')).catch(ignoreFailure)
  const nextTap = () =>
    new Promise((tapped) => addEventListener('click', tapped, { once: true, capture: true }))
  return ((await request()) ?? (await nextTap().then(request))) === 'granted'
}

/** What a browser guards, by its name there. It asks the user only when the thing is used. */
const guarded: Partial<Record<Permission, { name: PermissionName; use: () => Promise<boolean> }>> =
  {
    location: { name: 'geolocation', use: mayLocate },
    ...(isOnPhone && {
      motion: { name: 'accelerometer' as PermissionName, use: mayFeelMotion },
    }),
    camera: { name: 'camera', use: () => mayCapture({ video: true }) },
    microphone: { name: 'microphone', use: () => mayCapture({ audio: true }) },
  }

const grants = reactive<Partial<Record<Permission, Grant>>>({
  // The user picks, saves and calls in the phone's own screens; notifications are our banners.
  album: 'allowed',
  phone: 'allowed',
  notifications: 'allowed',
  // A stream plays without it.
  phoneState: 'allowed',
  // A computer stands still, whatever sensor it has.
  motion: isOnPhone ? undefined : 'never',
  // No page of the web gets at these.
  contacts: 'never',
  calendar: 'never',
  reminders: 'never',
})

const grantByState = { granted: 'allowed', denied: 'never', prompt: undefined } as const

/** Held, since a status that nobody holds may stop telling of changes. */
const statuses = new Map<Permission, PermissionStatus>()

/** Takes over what the browser remembers, where it tells, and follows its changes. */
async function read(permission: Permission) {
  const status = await stateOf(permission)
  grants[permission] = status && grantByState[status.state]
  if (!status || statuses.has(permission)) return
  status.onchange = () => (grants[permission] = grantByState[status.state])
  statuses.set(permission, status)
}

/** For the start, and for the return from the settings. What was allowed needs no second look. */
export async function readPermissions() {
  const open = (Object.keys(guarded) as Permission[]).filter((name) => grants[name] !== 'allowed')
  await Promise.all(open.map(read))
}

/** Something that the user may have allowed in the settings since. */
export const isRefusedForGood = () =>
  (Object.keys(guarded) as Permission[]).some((permission) => grants[permission] === 'never')

async function ask(permission: Permission) {
  if (await guarded[permission]?.use()) return void (grants[permission] = 'allowed')
  await read(permission)
  // On Android a question that was only closed comes again. iOS keeps every no, and may not tell.
  if (grants[permission] !== 'never') grants[permission] = isIos() ? 'never' : 'refused'
}

export function browserGuard(): Guard {
  void readPermissions()
  return { grant: (permission) => grants[permission], ask, isBroken: () => false }
}
