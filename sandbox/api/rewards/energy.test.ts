import { postCategory } from '../../../src/api/community'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import {
  getActiveCurrent,
  getActiveReceiveAward,
  getDetail,
  getDrawLotteryActiveDetail,
  getDrawLotteryNew,
  getPowerCenter,
  getSignMonth,
  guaguale,
  guagualePrize,
  prizeDraw,
  signIn,
} from '../../../src/api/energy'
import { mealType } from '../../../src/api/food'
import { getScheduleApi } from '../../../src/api/home'
import { getLevel, getRank } from '../../../src/api/level'
import { registerDraw } from '../../../src/api/registerDraw'
import { ride, hike, treadmill } from '../../../src/api/sports'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import { giveProfile } from '../../control/matching/partners'
import * as lessons from '../../control/orders/lessons'
import * as hand from '../../control/rewards/energy'
import { addWorkout } from '../../control/sport/records'
import { demoUser, register, userWith } from '../../world/account/accounts'
import { publish } from '../../world/community/posts'
import { dietDay, record } from '../../world/diet/diary'
import { foodNamed } from '../../world/diet/foods'
import { candidatesFor, swipe } from '../../world/matching/swipes'
import { throwNote } from '../../world/notes/pool'
import { awards, cashAward, energyAward } from '../../world/rewards/awards'
import { bookEnergy, energyOf } from '../../world/rewards/energy'
import { winsOf } from '../../world/rewards/wins'
import { reportSteps } from '../../world/sport/steps'
import { seededCourse } from '../../world/training/courseSeeds'
import { countTraining } from '../../world/training/trainings'
import { fundsOf } from '../../world/wallet/balance'

const phone = '13900001111'
const day = 86_400_000
const me = () => userWith(phone).id

beforeEach(() => {
  // A Monday, and the first of its month.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 1, 1, 12) })
  reset()
  callAs(register(phone).account.phone)
})
afterEach(() => void vi.useRealTimers())

const sign = (userId = me()) => signIn({ userId }, { params: { userId }, ...once })
const centre = async () => (await getPowerCenter()) || expect.fail()
const tiers = async () => ((await getActiveCurrent()) || expect.fail()).activeData
const ledger = async (year = '', month = '') =>
  (await getDetail({ params: { current: 1, size: 9999, year, month } })) || expect.fail()

it('signs in whoever asks, once a day, and rewards a month without a gap', async () => {
  const others = energyOf(demoUser.id)
  for (let days = 0; days < 28; days++) {
    if (days) advance(day)
    await Promise.all([sign(), sign(demoUser.id)])
  }
  expect(energyOf(demoUser.id)).toBe(others)
  expect(await getSignMonth()).toMatchObject({ signDays: 28, totalDays: 28 })
  expect(await centre()).toMatchObject({ continuousSignDays: 28, availablePoint: 4 * 120 + 500 })
  expect((await centre()).fullSignRecords.map(({ day }) => day)).toContain('2027-03-01')
  advance(2 * day)
  expect(await centre()).toMatchObject({ continuousSignDays: 0 })
})

const apple = () => [{ foodId: foodNamed('苹果').rows[0].id, quantity: 100, units: '100克' }]

const note = {
  txtMsg: '早',
  imgMsg: '',
  audioMsg: null,
  audioDuration: null,
  cityCode: '310101',
  pushMoodNote: false,
}

function swipeOnce() {
  giveProfile(phone)
  swipe(userWith(phone), candidatesFor(me(), '')[0].userId, false)
}

it.each<[string, () => unknown, number[]]>([
  ['a treadmill run', () => addWorkout({ projectType: treadmill.projectType, km: 1 }, phone), [1]],
  ['a hike', () => addWorkout({ projectType: hike.projectType, km: 1 }, phone), [2]],
  ['a ride', () => addWorkout({ projectType: ride.projectType, km: 1 }, phone), [3]],
  ['a run too short to keep', () => addWorkout({ km: 0.05 }, phone), []],
  ['enough steps', () => reportSteps(me(), 6000), [10]],
  ['too few steps', () => reportSteps(me(), 5999), []],
  ['a meal', () => record(me(), dietDay(), mealType.breakfast, apple()), [7]],
  ['a post', () => publish(me(), { content: '早' }), [8]],
  ['a video', () => publish(me(), { category: postCategory.video }), [8, 4]],
  ['a course', () => countTraining(me(), seededCourse('晨间唤醒操')), [18]],
  ['a swipe', swipeOnce, [17]],
  ['a drift note', () => throwNote(userWith(phone), note), [15]],
  ['a lesson', () => [lessons.start({ phone }), lessons.end()], [5]],
])('%s does its tasks for the day', async (_, act, types) => {
  const done = async () =>
    (await centre()).dailyRecordList.filter(({ complete }) => complete).map(({ type }) => type)
  act()
  expect(await done()).toEqual(types)
  advance(day)
  expect(await done()).toEqual([])
})

it('pays each lesson, its task once a day, and the extras once a month and once ever', async () => {
  const earnedByLesson = () => {
    const before = energyOf(me())
    lessons.start({ phone, minutes: 60 })
    lessons.end()
    return energyOf(me()) - before
  }
  expect([earnedByLesson(), earnedByLesson()]).toEqual([600 + 100 + 200 + 500, 600])
  expect(await getScheduleApi()).toEqual({ schedule: 1 })
  advance(day)
  expect(await getScheduleApi()).toEqual({ schedule: 0 })
  expect(earnedByLesson()).toBe(600 + 100)
  advance(28 * day)
  expect(earnedByLesson()).toBe(600 + 100 + 200)
})

it('explains the balance by the ledger, month by month, and never overdraws it', async () => {
  callAs()
  const before = energyOf(demoUser.id)
  bookEnergy(demoUser.id, { change: -300, reason: '兑换', orderNo: '1' })
  expect(() => bookEnergy(demoUser.id, { change: -before, reason: '兑换' })).toThrow('能量不足')
  const entries = await ledger()
  const sum = entries.reduce((all, { pointsChange }) => all + Number(pointsChange), 0)
  expect([sum, (await centre()).availablePoint]).toEqual([before - 300, before - 300])
  expect(entries[0]).toMatchObject({ pointsChange: -300, cashAmount: 3, orderNo: '1' })
  const january = entries.filter(({ createTime }) => createTime.startsWith('2027-01'))
  expect(january.length).toBeGreaterThan(20)
  expect(await ledger('2027', '01')).toEqual(january)
})

it('gives a tier once, only when it is reached, and whatever the claim says of it', async () => {
  hand.activity(59, phone)
  const [first, second] = await tiers()
  await expect(getActiveReceiveAward({ ...second, isCanReceive: 1 }, once)).rejects.toThrow(
    '还不够',
  )
  await getActiveReceiveAward({ ...first, configAwardName: '能量9999' }, once)
  await expect(getActiveReceiveAward(first, once)).rejects.toThrow('已领取')
  expect(energyOf(me())).toBe(20)
  expect((await tiers())[0]).toMatchObject({ isCanReceive: 1, isReceived: 1 })
  advance(day)
  expect((await tiers())[0]).toMatchObject({ isCanReceive: 0, isReceived: 0 })
})

it.each([
  [3, 1],
  [4, 7],
  [5, 28],
] as const)(
  'draws lottery %i once in its %i days, for who is active enough',
  async (type, days) => {
    await expect(getDrawLotteryNew({ type }, once)).rejects.toThrow('未达标')
    hand.activity(100, phone)
    expect(await getDrawLotteryActiveDetail({ params: { type } })).toMatchObject({
      currentActiveValue: type === 3 ? 100 : 1,
    })
    hand.activeDays(20, phone)
    hand.nextWin(cashAward(6.6), phone)
    const drawn = await getDrawLotteryNew({ type }, once)
    hand.nextWin(awards.watch, phone)
    expect(await getDrawLotteryNew({ type }, once)).toEqual(drawn)
    expect([winsOf(me()).length, fundsOf(me())]).toEqual([1, 660])
    advance((days - 1) * day)
    expect(await prizeDraw({ type })).toMatchObject({ isParticipated: 1, isWin: 1 })
    advance(day)
    expect(await prizeDraw({ type })).toMatchObject({ isCanParticipate: 0, isParticipated: 0 })
  },
)

it('shows three of a kind only on a card that wins, one card a day', async () => {
  const kindsOnCard = async () =>
    new Set((await guaguale({}, once)).awardData.map((award) => award.configAwardName)).size
  hand.nextWin(energyAward(66), phone)
  expect([await kindsOnCard(), await kindsOnCard(), energyOf(me())]).toEqual([1, 1, 66])
  advance(day)
  expect(await guagualePrize({})).toEqual({ isParticipated: 0, awardData: [] })
  hand.nextWin(null, phone)
  expect([await kindsOnCard(), energyOf(me())]).toEqual([3, 66])
})

it('keeps the win of the draw for new users among the others', async () => {
  const { awardData } = await registerDraw({}, once)
  expect(winsOf(me()).map(({ award }) => award.name)).toEqual([awardData.configAwardName])
})

it("lets experience decide the account's level and the place in the city", async () => {
  const own = async () => ((await getLevel()) || expect.fail()).filter(({ type }) => type === 0)
  hand.experience(190, phone)
  expect(userWith(phone).level).toBe('LV1')
  reportSteps(me(), 8000)
  expect(userWith(phone).level).toBe('LV2')
  expect(await own()).toMatchObject([{ level: 'LV2 活力新秀', isReach: '我的等级' }])

  hand.experience(99_999, phone)
  expect(await own()).toMatchObject([{ level: 'LV6 巅峰传奇' }])
  const page = { current: 1, size: 100 }
  const { selfSort, list } = await getRank({ ...page, cityCode: '310101' }, { params: page })
  expect([selfSort, list.records[0].energy]).toEqual([1, 99_999])

  callAs()
  expect((await own())[0].level).toContain(userWith().level)
})
