// @vitest-environment happy-dom
import { createApp, defineComponent, h, ref } from 'vue'
import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { courseKind } from '@/api/booking'
import type { CouponInfo } from '@/api/coupon'
import { drawnPages, openFirstPage, push, top } from '@/host/pages'
import PageFrame from '@/host/PageFrame.vue'

const coupons = [
  { id: '71', couponTitle: '八折', basicCouponType: 2, couponPrice: '8.00' },
  { id: '72', couponTitle: '立减', basicCouponType: 1, couponPrice: 50 },
] as CouponInfo[]

/** Ten lessons for 200 yuan each, with the first coupon. */
const ordered = () => ({
  info: { couponInfos: coupons },
  courseType: 4,
  form: { coursePrice: '200.00', courseCount: 10, couponId: '71', couponPrice: '400.00' },
  coupon: coupons[0],
  couponIndex: 0,
  cards: {},
})
const orderPage = defineComponent({
  setup(_, { expose }) {
    const fields = Object.entries(ordered()).map(([name, value]) => [name, ref(value)])
    expose(Object.fromEntries(fields) as object)
    return () => h('p', 'order')
  },
})
vi.mock('virtual:pages', () => ({
  default: {
    'pages/coach/index': () => Promise.resolve({ default: () => h('p') }),
    'subPackages/coachOrUser/freeCreateOrder': () => Promise.resolve({ default: orderPage }),
    'subPackages/coupon/couponList': () => import('./couponList.vue'),
  },
}))

const ordering = 'subPackages/coachOrUser/freeCreateOrder'

beforeAll(async () => {
  createApp({ render: () => drawnPages.map((page) => h(PageFrame, { key: page.id, page })) }).mount(
    document.body,
  )
  await openFirstPage()
  await push(ordering, { courseId: '1', courseType: courseKind.package })
  await import('./couponList.vue')
}, 30_000)
beforeEach(() => void Object.assign(top(ordering)!, ordered()))

const tap = (text: string) => {
  const isMeant = (button: Element) =>
    [button.textContent.trim(), button.getAttribute('aria-label')].includes(text)
  // The page before may still be sliding out.
  const page = [...document.querySelectorAll('.page')].at(-1)!
  const found = [...page.querySelectorAll('button')].find(isMeant)
  if (!found) throw new Error(`There is no button "${text}"`)
  found.click()
}

async function choose(...taps: string[]) {
  const order = top(ordering)!
  await push('subPackages/coupon/couponList')
  for (const text of taps) {
    await vi.waitFor(() => tap(text))
  }
  await vi.waitFor(() => expect(top(ordering)).toBe(order))
  const { form, coupon, couponIndex, cards } = order
  return { form, coupon, couponIndex, cards }
}

it('applies another coupon to all lessons of the order below', async () => {
  expect(await choose('立减', '确认使用')).toMatchObject({
    form: { couponId: '72', couponPrice: '50.00', orderPrice: 2000, oldcouponPrice: 50 },
    coupon: { id: '72' },
    couponIndex: 1,
  })
})

it('drops the applied coupon when it is tapped', async () => {
  expect(await choose('八折', '确认使用')).toMatchObject({
    form: { couponId: '', couponPrice: 0 },
    coupon: {},
    couponIndex: null,
  })
})

it.each([
  ['取消', { cards: { id: '5' }, form: { measuredCardNo: 'CK1', couponId: '' } }],
  ['确认', { cards: {}, form: { measuredCardNo: null, couponId: '72' } }],
])('asks before a coupon replaces a count card: %s', async (answer, left) => {
  const order = top(ordering)!
  Object.assign(order.form, { couponId: '', measuredCardNo: 'CK1' })
  Object.assign(order, { cards: { id: '5' }, coupon: {}, couponIndex: null })
  const kept = await choose('立减', '确认使用', answer)
  expect(kept).toMatchObject(left)
  expect(Boolean(kept.cards.id)).toBe(answer === '取消')
})
