import { postCategory } from '../../../src/api/community'
import { afterEach, describe, expect, test, vi } from 'vitest'
import { getShareData, getShareSave, type SportPost } from '../../../src/api/sport'
import { outdoorRun, treadmill, ride } from '../../../src/api/sports'
import { callAs, once } from '../../asApp'
import { demoUser, register } from '../account/accounts'
import { allPosts } from '../community/posts'
import { now, resetWorld } from '../state'
import { effortOf } from './efforts'
import type { Effort, TrackPoint } from './figures'
import { detailOf } from './views'
import { allWorkouts, keepWorkout, workoutsOf, workoutWith } from './workouts'

afterEach(() => {
  vi.useRealTimers()
  resetWorld()
})

/** Straight to the north. A point: metres, seconds, its stretch, its altitude. */
const northwards = (...points: number[][]) =>
  points.map(([metres, second, pauseFlag = 0, altitude]): TrackPoint => ({
    latitude: 31 + metres / 111_194.9,
    longitude: 121,
    at: second * 1000,
    pauseFlag,
    altitude,
  }))

const keep = (effort: Partial<Effort>) =>
  keepWorkout({
    ...{
      projectType: outdoorRun.projectType,
      seconds: 600,
      steps: 0,
      track: [],
      weight: 60,
      ...effort,
    },
    ...{ userId: demoUser.id, startedAt: now() - 600_000, finishedAt: now() },
  })

describe('figures', () => {
  test('a pause adds neither its way nor its time, and each kilometre has its own time', () => {
    const track = northwards(
      [0, 0],
      [1000, 300],
      [1500, 480],
      [1900, 900, 1],
      [2400, 1080, 1],
      [3500, 1377, 1],
    )
    expect(detailOf(keep({ track, seconds: 957, steps: 2871 })!)).toMatchObject({
      sportDistance: '3.10',
      sportSpeed: '5′09″',
      kcal: 193,
      avgStrideFrequency: 180,
      avgStride: '1.08',
      fastestTime: '4′30″',
      slowestTime: '6′00″',
      notEnoughDistanceDesc: '',
      timeList: [
        { currentDistance: 1, time: '5′00″', timeType: 0, diff: '', type: 0, timePercent: 0.83 },
        {
          currentDistance: 2,
          time: '6′00″',
          timeType: -1,
          diff: '+1′00″',
          type: -1,
          timePercent: 1,
        },
        { currentDistance: 3, time: '4′30″', timeType: 1, diff: '-1′30″', type: 1 },
      ],
    })
  })

  test('a ride has speeds, and only the way up counts as climb', () => {
    const track = northwards(
      [0, 0, 0, 10],
      [10_000, 1200, 0, 60],
      [20_000, 3600, 0, 20],
      [25_010, 4500, 0, 30],
    )
    expect(detailOf(keep({ projectType: ride.projectType, track, seconds: 4500 })!)).toMatchObject({
      sportSpeed: '20.0',
      rideFastSpeed: '30.0',
      spendTime: '75:00',
      climbingHeight: 60,
    })
  })

  test('a treadmill has its kilometres from the steps', () => {
    const stepLog = [
      { second: 300, steps: 1000 },
      // A phone that had no network told of its pause an hour later.
      { second: 4300, steps: 2000 },
    ]
    const walked = keep({
      projectType: treadmill.projectType,
      height: 185,
      steps: 2000,
      seconds: 700,
      stepLog,
    })!
    expect(detailOf(walked)).toMatchObject({
      sportDistance: '2.00',
      timeList: [{ time: '5′00″' }, { time: '6′40″' }],
      heightList: [],
    })
  })

  test('less than a kilometre has a note in place of rows', () => {
    const { timeList, notEnoughDistanceDesc } = detailOf(
      keep({ track: northwards([0, 0], [860, 600]) })!,
    )
    expect(timeList).toEqual([])
    expect(notEnoughDistanceDesc).toContain('0.86')
  })

  test.each([
    [96, 60, true],
    [94, 600, false],
    [500, 59, false],
  ])('%i m in %i s leave a record: %s', (metres, seconds, isKept) => {
    expect(Boolean(keep({ track: northwards([0, 0], [metres, seconds]), seconds }))).toBe(isKept)
  })
})

test('no record can be found by counting on from another', () => {
  keep({ track: northwards([0, 0], [500, 600]) })
  keep({ track: northwards([0, 0], [500, 600]) })
  const ids = allWorkouts().map(({ id }) => BigInt(id))
  ids.sort((a, b) => (a < b ? -1 : 1))
  for (const [index, id] of ids.entries())
    expect(id - (ids[index - 1] ?? 0n)).toBeGreaterThan(10n ** 9n)
})

describe('made-up workouts', () => {
  test.each([0.5, 3, 10, 42.2, 120])('are the %f km that were asked for', (km) => {
    for (const seed of [0, 1, 2, 3, 4, 5]) {
      const made = keep(
        effortOf({
          projectType: outdoorRun.projectType,
          km,
          minutes: km * 6,
          seed,
          pauses: seed % 3,
        }),
      )!
      expect(Math.abs(made.km - km)).toBeLessThanOrEqual(km * 0.02 + 1e-9)
    }
  })

  test.each(['2027-03-01 00:05', '2027-03-01 07:00', '2027-03-14 23:30'])(
    'at %s the demo user has all four sports, none in the future and never two at once',
    (time) => {
      vi.useFakeTimers({ now: new Date(time), toFake: ['Date'] })
      const own = workoutsOf(demoUser.id)
      expect(new Set(own.map(({ projectType }) => projectType)).size).toBe(4)
      for (const [index, { finishedAt }] of own.entries())
        expect(finishedAt).toBeLessThan(own[index - 1]?.startedAt ?? now())
    },
  )

  test("every seeded sport post shows its author's own, earlier record", async () => {
    callAs()
    const posts = allPosts().filter(({ category }) => category === postCategory.workout)
    expect(posts.length).toBeGreaterThan(5)
    for (const { authorId, at, workout } of posts) {
      const { recordId, ...figures } = workout!
      expect(await getShareData({ params: { recordId } })).toMatchObject(figures)
      expect(workoutWith(recordId).userId).toBe(authorId)
      expect(workoutWith(recordId).finishedAt).toBeLessThan(at)
    }
  })
})

test('only its owner posts a record, with or without a picture', async () => {
  const [{ id: recordId, kcal }] = workoutsOf(demoUser.id)
  const post: SportPost = { content: '', list: [''], recordId, category: 2, appRole: 1 }
  const { account } = register('13900001717')
  callAs(account.phone)
  await expect(getShareSave(post, once)).rejects.toThrow('实名认证')
  account.isRealName = 1
  await expect(getShareSave(post, once)).rejects.toThrow('只能分享自己的运动记录')

  callAs()
  await expect(getShareSave({ ...post, list: ['https://elsewhere/a.jpg'] }, once)).rejects.toThrow(
    '图片无效',
  )
  await getShareSave(post, once)
  expect(allPosts()[0]).toMatchObject({ authorId: demoUser.id, workout: { recordId, kcal } })
})
