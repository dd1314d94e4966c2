// @vitest-environment happy-dom
import { createApp, defineComponent, h, shallowRef } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { getDiaryAward, vipInfo, vipOrder } from '@/api/driftNotes'
import { setClient } from '@/api/endpoint'
import { device } from '@/host/device'
import PageFrame from '@/host/PageFrame.vue'
import { drawnPages, openFirstPage, relaunch } from '@/host/pages'
import MyVips from './MyVips.vue'

const popup = shallowRef<InstanceType<typeof MyVips>>()
const host = defineComponent(() => () => h(MyVips, { ref: popup }))
vi.mock('virtual:pages', () => ({
  default: { 'pages/coach/index': () => Promise.resolve({ default: host }) },
}))

/** The store sells at once. */
vi.mock('@/features/wallet/applePurchase', () => ({
  useApplePurchase:
    (refresh: () => unknown) =>
    async (_ids: string[], _id: string, order: () => Promise<unknown>) => {
      await order()
      return refresh()
    },
}))

const replies: Record<string, unknown> = {
  [vipInfo.path]: { androidPrice: 12.9, iosPrice: 18, iosProductId: 'notes', binding: true },
  [vipOrder.path]: { orderNumber: '1' },
}
const asked: string[] = []
setClient(async ({ path }) => {
  asked.push(path)
  return replies[path]
})
const times = ({ path }: { path: string }) => asked.filter((one) => one === path).length

const screen = document.body.appendChild(document.createElement('div'))
createApp(() => drawnPages.map((page) => h(PageFrame, { key: page.id, page }))).mount(screen)
device.platform = 'ios'
await openFirstPage()

const button = (text: string) =>
  vi.waitUntil(() =>
    [...screen.querySelectorAll('button')].find((one) => one.textContent?.trim() === text),
  )

beforeEach(async () => {
  asked.length = 0
  await relaunch('pages/coach/index')
  await vi.waitUntil(() => times(vipInfo))
  popup.value!.vipShow = true
})

it('sells to a holder too, once for two taps, and then closes and asks again', async () => {
  const buy = await button('立即开通（18元/月)')
  buy.click()
  await vi.waitUntil(() => !popup.value!.vipShow)
  buy.click()
  expect([times(vipOrder), times(vipInfo)]).toEqual([1, 2])
})

it.each([
  [0, '去发布', false],
  [1, '已完成', true],
  [2, '已完成', false],
])('shows the task of status %i as %s', async (status, text, isDimmed) => {
  replies[getDiaryAward.path] = { status }
  ;(await button('做任务')).click()
  await button('去发布')
  await popup.value!.getAward()
  expect((await button(text)).disabled).toBe(isDimmed)
})
