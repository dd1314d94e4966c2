// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { get, post, postOnce } from '@/api/endpoint'
import { resetSession } from '@/common/resetSession'
import { device } from '@/host/device'
import { notices } from '@/host/overlays'
import { relaunch } from '@/host/pages'
import { clearStorage, getStored, setAllStored, setStored, storedKeys } from '@/host/storage'
import { settings } from '@/settings'
import { configureRequests, lastChange } from './request'

const open = vi.hoisted(() => ({ top: 'pages/mine/mine' }))
vi.mock('@/host/pages', async (original) => ({
  ...(await original<object>()),
  relaunch: vi.fn(),
  stack: () => [open.top],
}))
vi.mock('virtual:pages', () => ({ default: {} }))

const read = get<{ name?: string | null; page?: number }>('qen-user/thing')
const change = get('/qen-user/thing/remove', { writes: true })
const save = post('/qen-user/thing')

const wire = vi.fn<typeof fetch>()
const reply = (status: number, body: unknown) =>
  wire.mockImplementation(() =>
    Promise.resolve(
      new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }),
    ),
  )

const pending = Symbol('pending')
/** How a call ends: resolved, rejected, or not at all. */
const outcome = (call: Promise<unknown>) =>
  Promise.race([
    call.then(
      (value) => ({ resolved: value }),
      () => 'rejected',
    ),
    vi.advanceTimersByTimeAsync(10).then(() => pending),
  ])

beforeEach(async () => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', wire)
  vi.spyOn(console, 'error').mockReturnValue()
  setActivePinia(createPinia())
  notices.toast = ''
  device.platform = 'android'
  open.top = 'pages/mine/mine'
  vi.mocked(relaunch).mockClear()
  await clearStorage()
  configureRequests({ onLoginExpired: () => resetSession('expired') })
})
afterEach(() => vi.advanceTimersByTime(5000))

it.each([
  ['the payload', 200, { code: 200, data: [1] }, {}, { resolved: [1] }, ''],
  ['nothing as an empty record', 200, { code: 200 }, {}, { resolved: {} }, ''],
  ['null as null', 200, { code: 200, data: null }, {}, { resolved: null }, ''],
  [
    'a login, which has no envelope',
    200,
    { access_token: 'x' },
    {},
    { resolved: { access_token: 'x' } },
    '',
  ],
  ['a refusal', 200, { code: 500, msg: '库存不足' }, {}, 'rejected', '库存不足'],
  ['a code in text', 200, { code: '200', msg: '忙' }, {}, 'rejected', '忙'],
  ['a quiet refusal', 200, { code: 500, msg: '忙' }, { toast: false, catch: true }, 'rejected', ''],
  ['a refusal nobody waits for', 200, { code: 500, msg: '忙' }, { toast: false }, pending, ''],
  [
    'a refusal that must be seen',
    200,
    { code: 5, msg: '忙', success: false },
    { toast: false },
    'rejected',
    '忙',
  ],
  ['a page that some network put in the way', 200, '<html></html>', {}, 'rejected', ''],
  ['an error status', 500, { code: 500, msg: '忙' }, {}, 'rejected', ''],
  ['an expired login while signed out', 401, { code: '10005' }, {}, { resolved: false }, ''],
])('hands over %s', async (_, status, body, custom, expected, toast) => {
  reply(status, body)
  expect(await outcome(read({ custom }))).toEqual(expected)
  expect(notices.toast).toBe(toast)
})

it('never takes an expired login for a change that was made', async () => {
  reply(401, { code: 401 })
  expect(await outcome(save())).toBe('rejected')
  expect(await outcome(change())).toBe('rejected')
})

it('knows of a change also when its reply was lost', async () => {
  wire.mockRejectedValue(new TypeError('Failed to fetch'))
  const before = lastChange()
  await vi.advanceTimersByTimeAsync(1)
  const spend = postOnce('/qen-user/thing/spend')
  expect(await outcome(spend({}, { whatBecame: async () => 'done' }))).toEqual({ resolved: 'done' })
  expect(lastChange()).toBeGreaterThan(before)
})

it.each([
  ['android', true, ['clickAgree', 'imgUrl', 'imgUrlAPP', 'isLogin', 'oneOpen', 'versionName']],
  ['android', '', ['clickAgree', 'imgUrl', 'imgUrlAPP', 'oneOpen', 'versionName']],
  ['ios', true, ['imgUrl', 'imgUrlAPP', 'isLogin', 'oneOpen', 'versionName']],
  ['ios', '', ['imgUrl', 'imgUrlAPP', 'versionName']],
] as const)(
  'signs out once for two expired replies (%s, first run over: %s)',
  async (platform, oneOpen, keys) => {
    device.platform = platform
    setAllStored({ token: 't', userInfo: {}, clickAgree: true, oneOpen })
    reply(401, { code: 401 })
    expect(await outcome(read())).toBe('rejected')
    await vi.advanceTimersByTimeAsync(1000)
    expect(await outcome(read())).toEqual({ resolved: false })
    await vi.advanceTimersByTimeAsync(1000)
    expect(storedKeys().sort()).toEqual(keys)
    expect(relaunch).toHaveBeenCalledExactlyOnceWith('subPackages/login/other')
  },
)

it('stays on a page at the way in when the login expires', async () => {
  setStored('token', 't')
  open.top = 'subPackages/login/other'
  reply(401, { code: 401 })
  await outcome(read())
  await vi.advanceTimersByTimeAsync(1000)
  expect(getStored('token')).toBe('')
  expect(relaunch).not.toHaveBeenCalled()
})

it.each([
  ['a record', 200, { code: 200, data: { name: '王芳' } }],
  ['a refusal', 200, { code: 500, msg: '库存不足' }],
  ['its end', 401, { code: 401 }],
])('hands nobody %s that belongs to an earlier login', async (_, status, body) => {
  setStored('token', 'old')
  reply(status, body)
  const late = read()
  setStored('token', 'new')
  expect(await outcome(late)).toBe('rejected')
  await vi.advanceTimersByTimeAsync(1000)
  expect(notices.toast).toBe('')
  expect(getStored('token')).toBe('new')
})

it('sends the three fixed headers, the call’s own before the defaults, and no empty query', async () => {
  reply(200, {})
  device.brand = '某牌'
  configureRequests()
  await read({
    params: { name: null, page: 2 },
    header: { os: 'web', appRole: 1, ...({ Authorization: 'mine' } as object) },
  })
  const [url, { headers } = {}] = wire.mock.lastCall!
  expect(url).toBe('/qen-user/thing?page=2')
  expect(headers).toEqual({
    'Content-Type': 'application/json;charset=UTF-8',
    Authorization: expect.stringMatching(/^Basic \S{20}$/),
    'bv-Auth': 'bearer ',
    version: 'v3.8.20',
    deviceName: '%E6%9F%90%E7%89%8C',
    cityCode: '',
    os: 'web',
    appRole: '1',
  })
})

it.each([
  ['a read', read, false, 2],
  ['a read that is a POST', post('/qen-user/thing/list', { reads: true }), false, 2],
  ['a change that the backend knows by its key', save, true, 2],
  ['a change that it doesn’t', save, false, 1],
])(
  'sends once more after a short silence only what may be sent twice: %s',
  async (_, ask, sendsCallKeys, times) => {
    Object.assign(settings, { sendsCallKeys })
    const isSent = ([url]: unknown[]) => String(url).includes('/qen-user/')
    wire.mockClear().mockImplementation(async (url) => {
      if (!isSent([url])) return new Response()
      return new Promise(() => undefined)
    })
    void ask()
    await vi.advanceTimersByTimeAsync(6000)
    expect(wire.mock.calls.filter(isSent)).toHaveLength(times)
  },
)
