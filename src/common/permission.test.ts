// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { device } from '@/host/device'
import { overlays } from '@/host/overlays'
import type { Grant } from '@/host/permissions'
import { usePermissionToast } from '@/store/permissionToast'
import { checkAndroidPermission, checkIosPermission, requestAndroidPermission } from './permission'
import { startPermissionListener } from './permissionToast'

vi.mock('virtual:pages', () => ({ default: {} }))

const android = (...names: string[]) => names.map((name) => `android.permission.${name}`)

const dialog = () =>
  vi.waitUntil(() => overlays.find(({ ofSystem }) => ofSystem), { timeout: 4000 })

/** Taps an answer of the system's dialog, once it is there. */
async function answer(grant?: Grant) {
  const { props } = await dialog()
  ;(props!.onAnswer as (grant?: Grant) => void)(grant)
}

/** What the app explains once the system's dialog has been there for a moment. */
async function explained() {
  await dialog()
  await new Promise((resolve) => setTimeout(resolve, 120))
  return usePermissionToast().explanations.map(({ title }) => title)
}

beforeEach(() => {
  Object.assign(device, { platform: 'android', permissions: {}, permissionAnswer: 'ask' })
  setActivePinia(createPinia())
})

it('asks once more after a refusal on Android, and then never again', async () => {
  const [camera, microphone] = android('CAMERA', 'RECORD_AUDIO')
  const request = requestAndroidPermission([camera, microphone])
  await answer('allowed')
  await answer()
  expect(await request).toEqual({
    granted: [camera],
    deniedPresent: [microphone],
    deniedAlways: [],
  })
  expect(await checkAndroidPermission([camera, microphone].join())).toEqual({
    authorized: [camera],
    denied: [microphone],
  })
  const second = requestAndroidPermission([microphone])
  await answer()
  expect(await second).toMatchObject({ deniedAlways: [microphone] })
  expect(await requestAndroidPermission([microphone])).toMatchObject({ deniedAlways: [microphone] })
})

it.each([
  ['record', {}, 0],
  ['location', { location: 'allowed' }, 1],
  ['photoLibrary', { album: 'limited' }, 2],
  ['camera', { camera: 'never' }, 2],
  ['push', { notifications: 'allowed' }, true],
  ['anything', {}, false],
] as const)('tells iOS pages of %s, after %o: %s', (kind, decided, status) => {
  device.permissions = { ...decided }
  expect(checkIosPermission(kind)).toBe(status)
})

describe('while Android asks, the app explains', () => {
  const [location, camera, album] = ['位置', '相机', '相册'].map((one) => `获取${one}权限说明:`)

  it.each([
    ['both locations once', android('ACCESS_FINE_LOCATION', 'ACCESS_COARSE_LOCATION'), [location]],
    ['each name of the album', android('READ_MEDIA_IMAGES', 'READ_MEDIA_VIDEO'), [album, album]],
    ['the camera of the picker', ['camera'], [camera]],
    ['the album of the picker', ['photoLibrary'], [album]],
    ['no permission without a reason', android('POST_NOTIFICATIONS'), []],
  ])('%s', async (_, names, titles) => {
    startPermissionListener()
    startPermissionListener()
    const request = requestAndroidPermission(names)
    expect(await explained()).toEqual(titles)
    await answer('allowed')
    await request
    expect(overlays).toEqual([])
  })

  it('nothing when the user is faster, or has allowed the location before', async () => {
    startPermissionListener()
    device.permissionAnswer = 'allow'
    await requestAndroidPermission(android('ACCESS_FINE_LOCATION'))
    device.permissionAnswer = 'ask'
    const request = requestAndroidPermission(android('ACCESS_FINE_LOCATION', 'CAMERA'))
    expect(await explained()).toEqual([])
    await answer('allowed')
    await request
  })
})
