import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { getIndexDetails, sportStatistics } from '../../../src/api/home'
import { weekReport } from '../../../src/api/mineSettings'
import * as api from '../../../src/api/sport'
import { ride, hike, outdoorRun, treadmill } from '../../../src/api/sports'
import { callAs } from '../../asApp'
import { advance, reset } from '../../control'
import { addWorkout } from '../../control/sport/records'
import { register } from '../../world/account/accounts'
import { members } from '../../world/community/people'

const phone = '13900001111'
const day = 86_400_000
/** A Wednesday, and the first of a month. */
const date = '2026-07-01'
const on = (daysAgo: number, projectType: api.ProjectType = outdoorRun.projectType) =>
  addWorkout({ projectType, km: 2, startedAt: Date.now() - daysAgo * day }, phone)
const ranking = async (projectType: api.RankingType) =>
  (await api.getRanking({ params: { projectType, current: 1, size: 100 } })) as Exclude<
    Awaited<ReturnType<typeof api.getRanking>>,
    false
  >

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: dayjs(`${date} 00:01`).toDate() })
  reset()
  register(phone)
  callAs(phone)
})
afterEach(() => void vi.useRealTimers())

it('keeps the treadmill apart for a day, and counts it as running everywhere else', async () => {
  const [outdoors, indoors] = [
    on(0, outdoorRun.projectType),
    on(0, treadmill.projectType),
    on(0, ride.projectType),
    on(3, outdoorRun.projectType),
    on(1, treadmill.projectType),
  ]
  const km = expect.closeTo(outdoors.km + indoors.km)
  const ofDay = (projectTypeParent: api.ProjectType) =>
    api.getTotalDetail({ params: { date, projectTypeParent } })

  expect(await ofDay(outdoorRun.projectType)).toMatchObject({ list: [{ id: outdoors.id }] })
  expect(await ofDay(treadmill.projectType)).toMatchObject({
    list: [{ id: indoors.id, projectTypeParent: 0 }],
  })
  expect(await api.dateList({ params: { projectTypeParent: outdoorRun.projectType } })).toEqual([
    date,
    '2026-06-28',
  ])
  expect(await api.getSportTotalData({ params: { date } })).toMatchObject({
    list: [{ projectTypeParent: 0, sportDistance: km }, { projectTypeParent: 2 }],
  })
  const all = { current: 1, size: 100, projectTypeParent: 0 } as const
  expect(await api.getrunRecor({ params: all })).toMatchObject({ total: 4 })
  expect(await sportStatistics({ params: { type: 0 } })).toMatchObject({ todaySportDistance: km })
  expect((await ranking(0)).myRank.sportDistance).toEqual(km)
})

it.each([
  [[], 0, 0],
  [[0, 0, 1, 2, 4], 4, 3],
  [[1, 2], 2, 2],
  [[2, 3], 2, 0],
])(
  'workouts %j days ago are %i days, %i in a row',
  async (days, accumulatedDay, consecutiveDay) => {
    days.forEach((daysAgo) => on(daysAgo))
    expect(await api.getSportTotal()).toMatchObject({ accumulatedDay, consecutiveDay })
  },
)

it("keeps a day's highest step count, which adds no consumption", async () => {
  for (const sportStep of [4200, 0]) await api.updateStepTotal({ sportStep })
  expect(await getIndexDetails()).toMatchObject({ todaySportStep: 4200, todaySportConsumeKcal: 0 })
  advance(day)
  expect(await api.getNowStepNumber()).toBe(0)
})

it('reports a week from Monday on, against the week before', async () => {
  const [monday, sunday] = [on(2, hike.projectType), on(3, ride.projectType)]
  await api.updateStepTotal({ sportStep: 4200 })
  expect(await weekReport({ params: { date } })).toMatchObject({
    sportCount: 1,
    footMileage: monday.km,
    cyclingMileage: 0,
    sportKcal: monday.kcal,
    sportKcalWow: monday.kcal - sunday.kcal,
    sportSteps: 4200,
  })
})

it.each<api.SportTargetItem>([
  { projectTypeParent: 0, targetType: 1, sportDistance: '' },
  { projectTypeParent: 0, targetType: 1, sportDistance: 1000 },
  { projectTypeParent: 0, targetType: 0, sportDuration: 600 },
  { projectTypeParent: 3, targetType: 2, targetStep: 0 },
  { projectTypeParent: 3, targetType: 1, sportDistance: 5 },
  { projectTypeParent: 4, targetType: 3 },
])('saves no target beside %j', async (wrong) => {
  const right = { projectTypeParent: 1, targetType: 1, sportDistance: 7 } as const
  await expect(api.updateSportTarget([right, wrong])).rejects.toThrow('无效')
  expect(await api.getTargetList()).toMatchObject({
    targetWalkingDistance: 0,
    todayTargetSportStep: 8000,
    todayTargetSportConsumeKcal: 300,
  })
})

it.each([0, 1, 2, 3, 4] as const)(
  'ranks more than twenty on tab %i, also at midnight',
  async (tab) => {
    const { page, myRank } = await ranking(tab)
    const figures = page.records.map((row) => Number(tab === 3 ? row.sportStep : row.sportDistance))
    expect(figures.length).toBeGreaterThan(20)
    // A minute into the day nobody has come far.
    expect(figures[0]).toBeLessThan(tab === 3 ? 300 : 0.5)
    expect(figures).toEqual(figures.toSorted((a, b) => b - a))
    expect(myRank).toMatchObject({ sportDistance: 0, orderNum: figures.length + 1 })
  },
)

it('keeps a like once, for its giver and its tab', async () => {
  const beUserId = members[0].id
  const rowIn = async (tab: api.RankingType) =>
    (await ranking(tab)).page.records.find(({ userId }) => userId === beUserId)!
  const { like } = await rowIn(3)
  await api.updateLine({ params: { beUserId, projectType: 3, type: 0 } })
  await api.updateLine({ params: { beUserId, projectType: 3, type: 0 } })
  expect(await rowIn(3)).toMatchObject({ like: like + 1, isLike: true })
  expect(await rowIn(4)).toMatchObject({ isLike: false })

  callAs()
  await api.updateLine({ params: { beUserId, projectType: 3, type: 1 } })
  expect(await rowIn(3)).toMatchObject({ like: like + 1, isLike: false })
})
