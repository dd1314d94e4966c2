// @vitest-environment happy-dom
import { createPinia } from 'pinia'
import { createApp, defineComponent, h, shallowRef } from 'vue'
import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import type { VersionUpdateInfo } from '@/api/common'
import type { CouponInfo } from '@/api/coupon'
import { setClient } from '@/api/endpoint'
import { globalData } from '@/common/globalData'
import { Failure } from '@/host/failure'
import { drawnPages, openFirstPage } from '@/host/pages'
import PageFrame from '@/host/PageFrame.vue'
import { getStored, setAllStored, setStored } from '@/host/storage'
import MyTabbar from './my-tabbar.vue'

/** What the backend says about newer versions. */
const reply = vi.hoisted(() => ({ statusCode: 200, data: {} as object | '' }))
vi.mock('@/host/network', () => ({
  request: () => Promise.resolve(reply),
  followLine: () => () => undefined,
}))

/** The popups themselves, without what draws them. */
const popup = (text: string) => ({
  __esModule: true,
  default: defineComponent({
    emits: ['close'],
    setup:
      (_, { emit }) =>
      () =>
        h('button', { onClick: () => emit('close') }, text),
  }),
})
vi.mock('./MinorsPrompt.vue', () => popup('minors prompt'))
vi.mock('./CouponPopup.vue', () => popup('coupons'))

const tabbar = shallowRef<InstanceType<typeof MyTabbar>>()
const couponList = shallowRef<CouponInfo[]>([])
const getCityList = vi.fn()

const coachTab = defineComponent({
  setup(_, { expose }) {
    expose({ getCityList })
    return () => h(MyTabbar, { ref: tabbar, currentTab: 2, couponList: couponList.value })
  },
})
vi.mock('virtual:pages', () => ({
  default: { 'pages/coach/index': () => Promise.resolve({ default: coachTab }) },
}))

beforeAll(async () => {
  setClient(() => Promise.reject(new Failure('noAnswer', 'offline')))
  createApp({ render: () => drawnPages.map((page) => h(PageFrame, { key: page.id, page })) })
    .use(createPinia())
    .mount(document.body)
  await openFirstPage()
})
beforeEach(() => {
  globalData.appUpdateMaskLayer.close()
  localStorage.clear()
  setStored('token', 'T')
  setStored('hiddenNewGuidance', true)
  setStored('userInfo', { id: '1', isAdolescentModel: 0 })
})

const update = (change: Partial<VersionUpdateInfo> = {}) => ({
  data: { updating: 0, name: '3.9.0', popUp: 1, feature: '', ...change },
})
const tap = (text: string) =>
  [...document.querySelectorAll('button')].find((button) => button.textContent === text)!.click()

const sights = {
  prompt: () => document.body.textContent.includes('minors prompt'),
  update: () => globalData.appUpdateMaskLayer.isVisible(),
  coupons: () => document.body.textContent.includes('coupons'),
}
const inSight = () => Object.entries(sights).flatMap(([name, isSeen]) => (isSeen() ? name : []))

it.each<[string, string[], object | '', Record<string, unknown>?, number?]>([
  ['no newer version', ['prompt'], { data: null }],
  ['an optional update', ['update'], update()],
  ['an update that was put off', ['prompt'], update(), { versionName: '3.9.0' }],
  [
    'a forced update, put off or not',
    ['update'],
    update({ updating: 1 }),
    { versionName: '3.9.0' },
  ],
  ['an update that is not announced', ['prompt'], update({ updating: 1, popUp: 0 })],
  ['a failed check', [], '', {}, 502],
  ['minors mode', [], { data: null }, { userInfo: { id: '1', isAdolescentModel: 1 } }],
  ['the prompt dealt with', [], { data: null }, { showQSNSZ: true }],
  ['the guidance still on', [], { data: null }, { hiddenNewGuidance: '' }],
  ['nobody signed in', [], update(), { token: '' }],
])('with %s, the check shows %j', async (_, seen, data, stored = {}, statusCode = 200) => {
  Object.assign(reply, { data, statusCode })
  setAllStored(stored)
  await tabbar.value!.checkForUpdates()
  if (seen[0]) await expect.poll(inSight).toEqual(seen)
  else expect(inSight()).toEqual([])
  if (!sights.prompt()) return
  tap('minors prompt')
  await expect.poll(inSight).toEqual([])
  expect(getStored('showQSNSZ')).toBe(true)
})

it('keeps coupons back until the update notice and the minors prompt are gone', async () => {
  globalData.appUpdateMaskLayer.show()
  couponList.value = [{ id: '1', couponTitle: '立减券', couponPrice: 50 } as CouponInfo]
  Object.assign(reply, { data: { data: null }, statusCode: 200 })
  await tabbar.value!.checkForUpdates()
  await expect.poll(sights.prompt).toBe(true)
  expect(sights.coupons()).toBe(false)

  globalData.appUpdateMaskLayer.close()
  getCityList.mockClear()
  tap('minors prompt')
  await expect.poll(inSight).toEqual(['coupons'])
  expect(getCityList).toHaveBeenCalledOnce()
})
