// @vitest-environment phone
import { describe, expect, it } from 'vitest'
import type { SharedMotion } from '@/api/home'
import type { ShareData } from '@/features/posters/shareData'
import { getList } from './layout'
import { motionOf } from './load'

const sport = (projectType: number, kcal: number | string = 200) =>
  ({ projectType, kcal, distance: '3.20', spendSecond: 1200, sportSpeed: 9.6 }) as SharedMotion
const lesson = { courseTypeName: '瑜伽私教', dissipations: 210, time: '2026-01-31 20:00' }
const day = (data: ShareData) => ({ motionList: [], list: [], totalDissipations: 410, ...data })

describe('the layout', () => {
  it.each<[string, ShareData, object]>([
    ['no reply', { list: undefined }, { model: 0 }],
    ['an empty day', {}, { model: 7, heading: '今日运动消耗' }],
    ['a run', { motionList: [sport(0)] }, { model: 2, heading: '户外跑步', kcal: 200 }],
    ['a hike', { motionList: [sport(1)] }, { model: 3, heading: '徒步' }],
    ['a ride', { motionList: [sport(2)] }, { model: 6, heading: '骑行' }],
    ['a treadmill', { motionList: [sport(3)] }, { model: 5, heading: '室内跑' }],
    ['an unknown sport', { motionList: [sport(8)] }, { model: 2 }],
    ['a lesson', { list: [lesson], orderCount: 0 }, { model: 4, listLength: 1, time: lesson.time }],
    ["a coach's lesson", { list: [lesson], type: 1, orderCount: '7' }, { model: 9, listLength: 7 }],
    [
      'a lesson and a ride',
      { list: [lesson], motionList: [sport(2)], type: 1 },
      { model: 1, kcal: 410, totalList: [{ typeName: '骑行' }, { name: '瑜伽私教' }] },
    ],
    [
      'two workouts, one without energy',
      { motionList: [sport(0, '0'), sport(1)] },
      { model: 1, totalList: [{ typeName: '徒步' }] },
    ],
  ])('of %s', (_, data, layout) => expect(getList(day(data))).toMatchObject(layout))

  it("previews a coach's lesson as any lesson", () => {
    expect(getList(day({ list: [lesson], type: 1 }), { isPreview: true }).model).toBe(4)
  })

  it('counts no lessons beside a single workout', () => {
    expect(getList(day({ motionList: [sport(0)], orderCount: 9 })).listLength).toBeUndefined()
  })
})

it.each([
  [
    { spendTime: '12:34', projectType: 4 },
    { spendSecond: 754, projectType: 0, sportSpeed: '21.4' },
  ],
  [
    { spendTime: '90:00', sportSpeed: '6′00″' },
    { spendSecond: 5400, sportSpeed: '10.0' },
  ],
  [{ spendTime: '00:00', sportSpeed: '0′00″' }, { sportSpeed: 0 }],
])("a workout's record %o", (own, motion) => {
  const record = { sportDistance: '15.00', kcal: 900, sportSpeed: '21.4', projectType: 2, ...own }
  expect(motionOf(record)).toMatchObject(motion)
})
