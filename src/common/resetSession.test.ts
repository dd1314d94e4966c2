import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { chooseAction } from '@/host/overlays'
import { resetSession, type SignOutTrigger } from './resetSession'

const phone = vi.hoisted(() => ({
  stored: {} as Record<string, unknown>,
  isIos: false,
  pages: [] as string[],
  afterReturn: vi.fn(),
  relaunch: vi.fn(),
  leaveRooms: vi.fn(),
}))
vi.mock('./globalData', () => ({ globalData: { _tim: { logout: phone.leaveRooms } } }))
vi.mock('./recording', () => ({ getSoundList: () => undefined }))
vi.mock('@/host/lifecycle', () => ({ setBadge: () => undefined }))
vi.mock('@/host/push', () => ({ clearNotifications: () => undefined }))
vi.mock('@/host/system', () => ({ isIos: () => phone.isIos }))
vi.mock('@/host/pages', () => ({
  relaunch: phone.relaunch,
  afterReturn: phone.afterReturn,
  stack: () => phone.pages,
}))
vi.mock('@/host/storage', () => ({
  getStored: (key: string) => phone.stored[key] ?? '',
  setAllStored: (values: object) => Object.assign(phone.stored, values),
  setStored: (key: string, value: unknown) => (phone.stored[key] = value),
  clearStorage: async () => void (phone.stored = {}),
}))

const always = { imgUrl: '/files/sorvek/', imgUrlAPP: '/files/sorvek-miniapp/' }
const signedIn = { token: 'x', userInfo: {}, rongCloudToken: 'x', cityCode: '310100', pushClick: 1 }

beforeEach(() => {
  setActivePinia(createPinia())
  phone.pages = ['subPackages/mine/setup/index']
  vi.clearAllMocks()
})

const byChoice = { versionName: '3.9.0', oneOpen: true, androidOneAgreeDealBol: true, isLogin: '' }
const byNotice = { versionName: '3.9.0', oneOpen: true, isLogin: '1' }

it.each<[SignOutTrigger, object]>([
  ['settings', byChoice],
  ['account', byChoice],
  ['deletion', byChoice],
  ['expired', { versionName: '3.9.0', oneOpen: true, isLogin: '0' }],
  ['banned', byNotice],
  ['kickedOut', byNotice],
])('keeps just what must outlive a sign-out: %s', async (trigger, kept) => {
  for (const isIos of [false, true]) {
    phone.isIos = isIos
    const before = { versionName: '3.9.0', oneOpen: true, clickAgree: true, isLogin: '0' }
    phone.stored = { ...signedIn, ...before }
    expect(await resetSession(trigger)).toBe(true)
    expect(phone.stored).toEqual({ ...always, ...kept, ...(!isIos && { clickAgree: true }) })
  }
  expect(phone.leaveRooms).toHaveBeenCalledTimes(2)
  expect(phone.relaunch).toHaveBeenCalledTimes('isLogin' in kept && kept.isLogin === '1' ? 0 : 2)
})

it('remembers what may have been paid unheard, but not where it goes', async () => {
  const exchange = { userId: '7', orderNo: 'NL1', wish: '苏小满' }
  const order = { thing: '7, a lesson', wish: '梧桐里小区', orderNumber: '1', at: 0 }
  const payingOut = { userId: '7', key: '1', at: 0, before: 0 }
  phone.stored = { ...signedIn, exchangeToPay: exchange, ordersToPay: [order], payingOut }
  await resetSession('expired')
  expect(phone.stored.exchangeToPay).toEqual({ ...exchange, wish: '' })
  expect(phone.stored.ordersToPay).toEqual([{ ...order, wish: '' }])
  expect(phone.stored.payingOut).toEqual(payingOut)
})

it('leaves no question of the user to be answered over the login page', async () => {
  const choice = chooseAction(['解除关系'])
  await resetSession('expired')
  expect(await choice).toBe(-1)
})

/** Android, without the guide's consent, and iOS: whether the first run is over. */
it.each<[SignOutTrigger, boolean, boolean]>([
  ['settings', true, true],
  ['account', false, true],
  ['deletion', true, true],
  ['expired', false, false],
  ['banned', true, true],
  ['kickedOut', true, true],
])('of a phone whose first run was never finished: %s', async (trigger, android, ios) => {
  for (const isIos of [false, true]) {
    phone.isIos = isIos
    phone.stored = { ...signedIn }
    await resetSession(trigger)
    expect(phone.stored).toMatchObject({ versionName: '', ...(!isIos && { clickAgree: false }) })
    expect(phone.stored.oneOpen ?? false).toBe(isIos ? ios : android)
  }
})

it.each([
  [['subPackages/login/other'], 'stays'],
  [['subPackages/login/other', 'pages/webView/webview'], 'stays'],
  [['pages/mine/index', 'pages/webView/webview'], 'leads there later'],
  [['pages/mine/index'], 'leads there'],
])('of a login that expires on %j it %s', async (pages, then) => {
  phone.pages = pages
  await resetSession('expired')
  expect(phone.relaunch).toHaveBeenCalledTimes(then === 'leads there' ? 1 : 0)
  expect(phone.afterReturn).toHaveBeenCalledTimes(then === 'leads there later' ? 1 : 0)
})
