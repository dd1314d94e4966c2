import { isIos } from '@/host/system'
import { failureIn, ignoreFailure } from '@/host/failure'
import { isLocationOn } from '@/host/location'
import { askUser } from '@/host/overlays'
import {
  albumPermission,
  grantOf,
  isAuthorized,
  pickersNeedCamera,
  requestPermissions,
  type PermissionResult,
} from '@/host/permissions'
import { openSettings } from '@/host/systemSettings'
import { setStored } from '@/host/storage'

export interface AndroidPermissionCheck {
  authorized: string[]
  /** Refused, or never asked for. */
  denied: string[]
}

/** In place of a result, when the request itself failed. */
export interface PermissionFailure {
  code: number
  message: string
}

export type AndroidPermissionResult = PermissionResult | PermissionFailure

/** Whether permissions are granted, by their names in a list or in one text with commas. */
export async function checkAndroidPermission(
  names: string | string[],
): Promise<AndroidPermissionCheck> {
  const list = typeof names === 'string' ? names.split(',') : names
  return {
    authorized: list.filter(isAuthorized),
    denied: list.filter((name) => !isAuthorized(name)),
  }
}

/** Asks the user. Never fails: test the answer for its three lists. */
export const requestAndroidPermission = (names: string[]): Promise<AndroidPermissionResult> =>
  requestPermissions(names).catch((error) => {
    const { code = -1, message = '' } = failureIn(error) ?? {}
    return { code, message }
  })

/** Asks for one permission: 1 granted, 0 refused, -1 refused for good. Rejects when it can't ask. */
export async function askPermission(name: string): Promise<1 | 0 | -1> {
  const { granted, deniedPresent } = await requestPermissions([name])
  if (granted.length) return 1
  return deniedPresent.length ? 0 : -1
}

const iosKinds = [
  'location',
  'camera',
  'photoLibrary',
  'record',
  'contact',
  'calendar',
  'memo',
  'push',
] as const
export type IosPermissionKind = (typeof iosKinds)[number]

/** 0: the user wasn't asked yet. 1: granted. 2: refused, or granted in part. */
export type IosPermissionStatus = 0 | 1 | 2

/** What the user has decided on iOS. Notifications are on or off; other kinds are never granted. */
export function checkIosPermission(kind: Exclude<IosPermissionKind, 'push'>): IosPermissionStatus
export function checkIosPermission(kind: string): IosPermissionStatus | boolean
export function checkIosPermission(kind: string) {
  if (kind === 'push') return isAuthorized(kind)
  if (!iosKinds.includes(kind as IosPermissionKind)) return false
  if (!grantOf(kind)) return 0
  return isAuthorized(kind) ? 1 : 2
}

/** Lets iOS ask for the microphone or the camera. What the user answers counts the next time. */
export function requestIosPermission(kind: string) {
  if (kind === 'record' || kind === 'camera') void requestPermissions([kind]).catch(ignoreFailure)
}

/** Whether the phone's location service is on. */
export const checkSystemEnableLocation = isLocationOn

/** Opens the app's own page in the system's settings. */
export const gotoAppPermissionSetting = () => void openSettings('app')

export { albumPermission }

/** Only these lead to the settings: who has just refused for good has made up their mind. */
const isRefusedForGood = (name: string) => grantOf(name) === 'never'

/** Whether Android grants all of them now. Its settings open where it may not ask any more. */
export async function turnOnForAndroid(names: string[]) {
  const needsSettings = names.some(isRefusedForGood)
  const answer = await requestAndroidPermission(names)
  if (!('granted' in answer)) return false
  if (needsSettings) gotoAppPermissionSetting()
  return answer.granted.length === names.length
}

/** What taking and picking pictures need on Android. */
export const picturePermissions = () => [
  ...(pickersNeedCamera ? ['android.permission.CAMERA'] : []),
  albumPermission(),
]

export const microphonePermission = () => (isIos() ? 'record' : 'android.permission.RECORD_AUDIO')

export const hasMicrophone = async () =>
  (await checkAndroidPermission(microphonePermission())).authorized.length === 1

/** What "开启权限" leads to for the microphone. Answers whether it may be used now. */
export async function turnMicrophoneOn() {
  if (!isIos()) return turnOnForAndroid([microphonePermission()])
  if (checkIosPermission('record') === 2) gotoAppPermissionSetting()
  else await requestPermissions(['record']).catch(ignoreFailure)
  return isAuthorized('record')
}

/**
 * What "开启定位" leads to: the system asks, or its settings open where it may not ask any more.
 * On iOS it asks by itself when the phone is located.
 */
export async function turnLocationOn(): Promise<'on' | 'refused' | 'settings' | 'unasked'> {
  if (isIos()) {
    if (checkIosPermission('location') !== 2) return 'on'
  } else if (!isRefusedForGood('location')) {
    const answer = await requestAndroidPermission(['android.permission.ACCESS_FINE_LOCATION'])
    if (!('granted' in answer)) return 'unasked'
    return answer.granted.length ? 'on' : 'refused'
  }
  gotoAppPermissionSetting()
  return 'settings'
}

/** The user agreed to turn locating on: leads to the app's page in the settings. */
export async function checkOpenGPSServiceByAndroid() {
  setStored('capsOffGps', true)
  const question = { title: '定位权限开启提醒', content: '未开启定位，请前往设置！' }
  if (!isIos() || (await askUser(question))) gotoAppPermissionSetting()
}

/** Asks for the position on Android, and leads to the settings for whatever stands in its way. */
export async function openGps() {
  const answer = await askPermission('android.permission.ACCESS_FINE_LOCATION').catch(ignoreFailure)
  if (answer !== 1) setTimeout(gotoAppPermissionSetting, 1200)
  if (isLocationOn()) return
  if (await askUser({ title: '提示', content: '请打开定位服务功能' }))
    await openSettings('location')
}
