import { orderKind } from '../../../src/api/order'
import { beforeEach, expect, it } from 'vitest'
import {
  getCoachShare,
  getIndexDetails,
  getIndexNewShare,
  getShareOrderSInfo,
} from '../../../src/api/home'
import { outdoorRun } from '../../../src/api/sports'
import { callAs } from '../../asApp'
import { reset } from '../../control'
import { takeLessonToday, workOutToday } from '../../control/posters/day'
import { demoUser, register } from '../../world/account/accounts'
import { ordersOf, type Order } from '../../world/orders/orders'
import { kcalOfLesson } from '../../world/safety/coachRecords'
import { lessonsOf } from '../../world/sport/days'

const of = ({ number }: Order) => ({ params: { orderNumber: number } })
const demoOrder = (fits: (order: Order) => boolean) => ordersOf(demoUser.id).find(fits)!

beforeEach(() => {
  reset()
  callAs(demoUser.phone)
})

it('counts lessons in the order in which they were held', async () => {
  const lessons = lessonsOf(demoUser.id)
  expect(await getCoachShare(of(lessons.at(-1)!))).toMatchObject({ orderCount: 1 })
  expect(await getCoachShare(of(lessons[0]))).toMatchObject({ orderCount: lessons.length })
})

it('shares a package as its latest lesson', async () => {
  expect(await getCoachShare(of(demoOrder(({ kind }) => kind === orderKind.package)))).toEqual(
    await getCoachShare(of(demoOrder(({ packageNumber }) => Boolean(packageNumber)))),
  )
})

it.each([getCoachShare, getShareOrderSInfo])(
  "shares no lesson to come, nor another's (%#)",
  async (ask) => {
    await expect(ask(of(demoOrder(({ stage }) => stage === 'ready')))).rejects.toThrow('上完课')
    callAs(register('13900001111').account.phone)
    await expect(ask(of(lessonsOf(demoUser.id)[0]))).rejects.toThrow('不存在')
  },
)

it("counts a lesson into the day's consumption, as the home tab does", async () => {
  const { phone } = register('13900001111').account
  callAs(phone)
  const kcal =
    workOutToday(outdoorRun.projectType, phone).kcal + kcalOfLesson(takeLessonToday(phone))
  expect(await getIndexNewShare()).toMatchObject({ totalDissipations: kcal })
  expect(await getIndexDetails()).toMatchObject({ todaySportConsumeKcal: kcal })
})

it("tells a run's speed in km/h", async () => {
  const { phone } = register('13900001111').account
  callAs(phone)
  workOutToday(outdoorRun.projectType, phone)
  expect(await getIndexNewShare()).toMatchObject({
    motionList: [{ spendSecond: 31 * 60, sportSpeed: expect.stringMatching(/^10\.\d$/) }],
  })
})
