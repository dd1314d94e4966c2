// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import type { Route } from '@/app.config'
import { buildRoute, parseAddress } from '@/host/address'
import { device } from '@/host/device'
import { notifications, tapNotification, type PhoneNotification } from '@/host/push'
import { getStored, removeStored, setStored, type StorageKey } from '@/host/storage'
import { useStore } from '@/store'
import { pushEvent } from './pushEvent'

/** What was opened, as it arrives at the page. */
const opened = vi.hoisted(() => [] as string[])
vi.mock('@/host/pages', async (original) => ({
  ...(await original<object>()),
  push: (route: Route, query?: object) => opened.push(`open ${buildRoute(route, query)}`),
  switchTab: (route: Route) => opened.push(`tab ${buildRoute(route)}`),
  openFromOutside: (go: () => unknown) => go(),
}))

setActivePinia(createPinia())
// After the launch, and again after a login.
pushEvent()
pushEvent()

beforeEach(() => {
  opened.length = 0
  setStored('token', 'x')
  for (const key of ['pushClick', 'linkcommunity', 'linkmenu'] as const) removeStored(key)
})

function tap(click: PhoneNotification['click'], channel: PhoneNotification['channel'] = 'chat') {
  device.notify({ channel, title: '', text: '', click })
  tapNotification(notifications[0])
  expect(notifications).toHaveLength(0)
  expect(getStored('pushClick')).toBe(1)
  return opened
}
const tapCode = (pushType: unknown) => tap({ extra: JSON.stringify({ pushType, extraId: 'X1' }) })

it.each([
  [3, 'open /subPackages/live/index/index'],
  [6, 'open /subPackages/mine/siderBar/myCoach'],
  [7, 'tab /pages/message/message'],
  [9, 'open /subPackages/order/order'],
  [16, 'open /subPackages/mine/wallet/refund/schedule'],
  [26, 'open /subPackages/mine/wallet/index'],
  [36, 'open /subPackages/message/auditing?id=X1'],
  [42, 'open /subPackages/energyStore/orderDetail?orderNo=X1'],
  [44, 'open /subPackages/mine/card/card'],
  [48, 'open /subPackages/order/doorDetail?orderNumber=X1'],
  [49, 'open /subPackages/order/onlineDetail?orderNumber=X1'],
  [52, 'open /subPackages/order/siteDetail?orderNumber=X1'],
  [56, 'tab /pages/community/index'],
  [57, 'open /subPackages/message/content?id=X1'],
  [62, 'open /subPackages/order/siteDetail?orderNumber=X1'],
  [68, 'open /subPackages/order/PrivateDetail?orderNumber=X1'],
  [69, 'open /subPackages/order/PrivateDetail?orderNumber=X1'],
  [71, 'open /subPackages/order/refundDetail?orderNumber=X1&type=4'],
  [72, 'open /subPackages/food/detail?type=1'],
  [73, 'open /subPackages/train/schedule'],
  [75, 'open /subPackages/dd/index'],
  [1001, 'tab /pages/index/index'],
  [1002, 'tab /pages/community/index', 'linkcommunity', '0'],
  [1003, 'tab /pages/coach/index'],
  [1006, 'tab /pages/coach/index'],
  [1007, 'tab /pages/community/index', 'linkcommunity', '3'],
  [1008, 'tab /pages/index/index', 'linkmenu', '1'],
  [1009, 'open /subPackages/food/detail'],
  [1010, 'open /subPackages/food/searchFood'],
  [1011, 'open /subPackages/action/list'],
])('code %i opens its page once', (code, page, key?: string, value?: string) => {
  expect(tapCode(code)).toEqual([page])
  if (key) expect(getStored(key as StorageKey)).toBe(value)
})

it.each([0, 1004, 1005, 8, 'constructor', null])('code %s opens nothing', (code) => {
  expect(tapCode(code)).toEqual([])
})

it('opens the order list on the lessons to come', () => {
  useStore().SET_ORDER_INDEX(null)
  tapCode(9)
  expect(useStore().orderIndex).toBe(2)
})

const chat = {
  userId: '7',
  name: '周 & 李=100%',
  phone: '138',
  conversationType: 1,
  groupId: 'dong_5',
}
const target = () => {
  const [action, address] = opened[0].split(' ')
  const { config, query } = parseAddress(address)!
  return [action, config.route, query]
}

it.each([
  ['chat', { type: 1 }, 'subPackages/im/imContent', { type: '1', conversationType: '1' }],
  ['system', { type: 1 }, 'subPackages/im/imContent', { type: '1', conversationType: '1' }],
  [
    'chat',
    { type: 100, id: '9' },
    'subPackages/dd/imContent',
    { conversationType: '2', groupId: 'dong_5', id: '9' },
  ],
] as const)(
  'a message by the %s channel, with %o, opens its chat, and names nobody',
  (channel, kind, route, query) => {
    const data = JSON.stringify({ ...chat, ...kind })
    tap(
      channel === 'chat' ? { senderId: '7', pushData: data } : { payload: { appData: data } },
      channel,
    )
    expect(target()).toEqual(['open', route, { userId: '7', ...query }])
  },
)

it("follows the backend's codes on the phone's own channel too", () => {
  expect(tap({ payload: { pushType: 48, extraId: 'X1' } }, 'system')).toEqual([
    'open /subPackages/order/doorDetail?orderNumber=X1',
  ])
})

it.each([
  ['chat', { senderId: '7', pushData: '{"userId":' }],
  ['chat', { senderId: '7' }],
  ['chat', { extra: 'null' }],
  ['system', { payload: 'no JSON' }],
  ['system', {}],
] as const)('broken data by the %s channel opens nothing: %o', (channel, click) => {
  expect(tap(click, channel)).toEqual([])
})

it('opens nothing of a user who has signed out', () => {
  removeStored('token')
  device.notifyOf('26')
  tapNotification(notifications[0])
  expect(opened).toEqual([])
  expect(getStored('pushClick')).toBe('')
})
