import { beforeEach, expect, it } from 'vitest'
import * as booking from '../../../src/api/booking'
import type { CoachCard, CoachQuery } from '../../../src/api/booking'
import { answered } from '../../../src/host/failure'
import { callAs } from '../../asApp'
import { reset } from '../../control'

beforeEach(() => {
  reset()
  callAs()
})

const atPeoplesSquare = { latitude: 31.2304, longitude: 121.4737 }
const find = (query: Partial<CoachQuery> = {}) =>
  booking
    .getList({
      params: {
        cityCode: '310101',
        ...atPeoplesSquare,
        orderingRule: '',
        sex: '',
        courseType: '',
        distance: '',
        current: 1,
        size: 100,
        ...query,
      },
    })
    .then(answered)

it('lists the coaches of a city in pages, asked by a district or by the city', async () => {
  const pages = await Promise.all([1, 2, 3, 4].map((current) => find({ current, size: 10 })))
  expect(pages.map(({ records }) => records.length)).toEqual([10, 10, 5, 0])
  expect(pages[0].total).toBe(25)
  expect((await find({ cityCode: '310100' })).total).toBe(25)
  expect((await find({ cityCode: '320500' })).total).toBe(0)
})

const shown = ({ trialPrice, bottomPrice }: CoachCard) => Number(trialPrice) || Number(bottomPrice)

it.each<[CoachQuery['orderingRule'], (card: CoachCard) => number]>([
  ['nearby', ({ distance }) => distance!],
  ['cheap', (card) => shown(card) || Infinity],
  ['expensive', (card) => -shown(card)],
  ['classes', ({ appointment }) => -appointment!],
])('sorts coaches by "%s"', async (orderingRule, rank) => {
  const ranks = (await find({ orderingRule })).records.map(rank)
  expect(ranks).toEqual([...ranks].sort((a, b) => a - b))
})

it('filters coaches by distance and by where they teach', async () => {
  const near = (await find({ distance: 3 })).records
  expect(near.length).toBeGreaterThan(1)
  expect(near.every(({ distance }) => distance! <= 3000)).toBe(true)
  const atHome = (await find({ courseType: '1' })).records
  expect(atHome.some(({ courseType }) => courseType === 2)).toBe(false)
  const [men, women] = await Promise.all([find({ sex: '1' }), find({ sex: '2' })])
  expect(men.total + women.total).toBe(25)
})

it('backs every trial price with a coupon that is worth it', async () => {
  let trials = 0
  for (const { coachId } of (await find()).records) {
    for (const courseType of [1, 3] as const) {
      const asked = { coachId, cityCode: '310100' }
      const list = await booking
        .receiveOrderCourseList({ params: { ...asked, courseType } })
        .then(answered)
      for (const { id, trialPrice } of list!) {
        const info = await booking.courseDetail({ params: { ...asked, id } }).then(answered)
        expect(info.trialPrice).toBe(trialPrice)
        if (trialPrice === null) continue
        trials++
        expect(info.couponInfos).toContainEqual(
          expect.objectContaining({ basicCouponType: 3, couponPrice: Number(trialPrice) }),
        )
      }
    }
  }
  expect(trials).toBeGreaterThan(10)
})

it.each(['', '1', '2'] as const)(
  'shows the price with which the booking sheet opens (%s)',
  async (asked) => {
    const cityCode = '310100'
    for (const { coachId, ...card } of (await find({ courseType: asked, size: 30 })).records) {
      const kinds = asked === '1' ? ([1, 3] as const) : ([3, 1] as const)
      const lists = kinds.map((courseType) =>
        booking
          .receiveOrderCourseList({ params: { coachId, cityCode, courseType } })
          .then(answered),
      )
      const first = (await Promise.all(lists)).find((list) => list?.length)?.[0]
      expect(card.bottomPrice).toBe(first?.price ?? null)
      expect(Number(card.trialPrice)).toBe(Number(first?.trialPrice ?? 0))
    }
  },
)
