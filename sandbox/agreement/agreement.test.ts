import { orderKind } from '../../src/api/order'
import dayjs from 'dayjs'
import { expect, it } from 'vitest'
import { userInfoByAuth } from '../../src/api/account'
import { achievementDetail, achievementOwn, achievementOwnList } from '../../src/api/achievement'
import { queryPayInfo } from '../../src/api/booking'
import { userCourseTotal } from '../../src/api/common'
import { diaryList, personalInfo } from '../../src/api/community'
import * as coupon from '../../src/api/coupon'
import * as notes from '../../src/api/driftNotes'
import * as energy from '../../src/api/energy'
import { getOrderList } from '../../src/api/energyStore'
import * as food from '../../src/api/food'
import * as home from '../../src/api/home'
import { getLevel, getRank } from '../../src/api/level'
import { getUserR } from '../../src/api/live'
import { categoryMessagelist, noticeDetails } from '../../src/api/message'
import * as mine from '../../src/api/mine'
import {
  getBmi,
  getPersonal,
  statistics,
  userInfoData,
  weekReport,
} from '../../src/api/mineSettings'
import * as order from '../../src/api/order'
import * as matching from '../../src/api/pairLink'
import * as sport from '../../src/api/sport'
import { scheduleDateList } from '../../src/api/trainingCourse'
import * as wallet from '../../src/api/wallet'
import { demoUser } from '../world/account/accounts'
import { openOrdersOf } from '../world/account/leaving'
import { eatenKcal } from '../world/diet/diary'
import { classesOn } from '../world/live/classes'
import { hasRoom } from '../world/live/classroom'
import { announcements } from '../world/messages/announcements'
import { dateOf, weekAround } from '../world/sport/days'
import { now, timeText } from '../world/state'
import { byEveryClock, everything, read, sum } from './clocks'

/** What several pages show of one thing, by the page. */
function expectOne(told: Record<string, unknown>) {
  const figures = Object.entries(told).map(([page, it]) => [
    page,
    String(Number(it) || it).replace(/^0\.0+$/, '0'),
  ])
  const [[, first]] = figures
  expect(first).not.toMatch(/^(undefined|null|NaN|)$/)
  expect(figures).toEqual(figures.map(([page]) => [page, first]))
}

/** Of a ledger, the latest first: what it adds up to. On no day was it below nothing. */
function balanceOf(changes: number[]) {
  const balances = changes.map((_, row) => sum(changes.slice(row), Number))
  expect(Math.min(...balances)).toBeGreaterThanOrEqual(0)
  return balances[0]
}

const { id } = demoUser
const orders = async () => (await read(order.getList, { ...everything, status: 0 })).records

async function workouts() {
  const lists = ([0, 1, 2] as const).map((projectTypeParent) =>
    read(sport.getrunRecor, { ...everything, projectTypeParent }),
  )
  return (await Promise.all(lists)).flatMap(({ records }) => records)
}
const workoutsOn = async (...dates: string[]) =>
  (await workouts()).filter(({ createTime }) => dates.includes(dateOf(createTime)))

byEveryClock(() => {
  it('the person is the same on every page', async () => {
    const account = await read(userInfoByAuth)
    const homepage = await read(personalInfo, { personId: id })
    const ranking = await getRank({ ...everything, cityCode: '310101' }, { params: everything })
    const level = (await read(getLevel)).find(({ type }) => type === 0)!
    const [form, chat] = [await read(mine.personalData), await read(userInfoData, { userId: id })]
    expectOne({
      account: account.nickName,
      homepage: homepage.userName,
      form: form.userName,
      chat: chat.name,
      ranking: ranking.selfName,
    })
    expectOne({
      account: account.level,
      homepage: homepage.level,
      levels: level.level.split(' ')[0],
    })
    expectOne({ levels: level.userEquity, ranking: ranking.selfEnergy })
    expectOne({
      homepage: homepage.follower,
      list: (await read(mine.followerList, everything)).total,
    })
    expectOne({ homepage: homepage.fans, list: (await read(mine.myFansList)).total })
  })

  it('her body, her badges and her following among the drift notes are told alike', async () => {
    const [form, body] = [await read(mine.personalData), await read(getPersonal)]
    expect(body).toMatchObject({ height: form.height, weight: form.weight, sex: form.sex })
    expectOne({ body: body.bmi, card: (await read(getBmi)).Bmi })

    const { achievementCount, achievementTypeList } = await read(achievementOwn)
    const tabs = achievementTypeList.map(({ id: typeId }) => read(achievementOwnList, { typeId }))
    const badges = (await Promise.all(tabs))
      .flatMap((tab) => tab.subtypeList)
      .flatMap(({ rules }) => rules)
    const earned = badges.flatMap(({ achievementTime }) => achievementTime ?? [])
    expect(earned.filter((time) => time > timeText())).toEqual([])
    expectOne({
      achievementCount,
      wall: earned.length,
      mine: (await read(userInfoByAuth)).achievementCount,
    })

    const header = await read(notes.ownInfo, { uid: id })
    expectOne({ header: header.age, homepage: (await read(personalInfo, { personId: id })).age })
    expectOne({
      header: header.followsCount,
      list: (await read(notes.followsList, everything)).total,
    })
    expectOne({
      header: header.beFollowsCount,
      list: (await read(notes.befollowsList, everything)).total,
    })
    const moods = await read(notes.otherList, { ...everything, uid: id })
    expectOne({ header: header.beLikesCount, list: sum(moods.records, (mood) => mood.likesCount) })
  })

  it('the first course badge is from a day on which the schedule has a finished course', async () => {
    const { achievementTime } = await read(achievementDetail, { ruleId: 'course-1-1' })
    expect(await read(scheduleDateList, { date: dateOf(achievementTime) })).toContainEqual(
      expect.objectContaining({ tag: 'dataset', status: 1 }),
    )
  })

  it('the matching page counts what its lists hold, and partners see the same runs', async () => {
    const own = await read(matching.pairlinkInfo)
    expectOne({ matching: own.age, homepage: (await read(personalInfo, { personId: id })).age })
    expectOne({ count: own.likesCount, list: (await read(matching.likeList, everything)).total })
    expectOne({
      count: own.beLikesCount,
      list: (await read(matching.beLikeList, everything)).total,
    })
    expectOne({ count: own.beLookCount, list: (await read(matching.lookList, everything)).total })
    const { records } = await read(matching.sportList, { ...everything, userIds: id })
    expect(records).toMatchObject(
      (await workouts()).sort((a, b) => b.createTime.localeCompare(a.createTime)),
    )
  })

  it('a run is the same in its list, its summary and its post', async () => {
    const all = await workouts()
    for (const { id: recordId, sportDistance, sportConsume: kcal, createTime: startTime } of all) {
      expect(await read(sport.getShareData, { recordId })).toMatchObject({
        sportDistance,
        kcal,
        startTime,
      })
    }
    const { records } = await read(diaryList, { ...everything, issuedId: id })
    const { motionData, releaseTime } = records.find((post) => post.motionData)!
    const { recordId, ...figures } = motionData!
    const summary = await read(sport.getShareData, { recordId })
    expect(all.map((one) => one.id)).toContain(recordId)
    expect(summary).toMatchObject(figures)
    expect(summary.finishTime <= releaseTime).toBe(true)
  })

  it('she has run at no hour of the night', async () => {
    const hours = (await workouts()).map(({ createTime }) => dayjs(createTime).hour())
    expect(hours.filter((hour) => hour < 5 || hour > 21)).toEqual([])
  })

  it('the runs add up to the totals of today, of last week and of all time', async () => {
    const [all, today] = [await workouts(), await workoutsOn(dateOf())]
    const [totals, mineTab] = [await read(sport.getSportTotal), await read(statistics)]
    const [homeTab, poster] = [await read(home.getIndexDetails), await read(home.getIndexNewShare)]
    const km = (some: typeof all) => sum(some, (one) => one.sportDistance)
    const kcal = (some: typeof all) => sum(some, (one) => one.sportConsume)
    expectOne({
      list: km(all),
      totals: totals.sportDistance,
      mine: mineTab.userSportDistance,
      poster: poster.totalDistance,
    })
    expectOne({ list: kcal(all), totals: totals.sportConsumeSum, mine: mineTab.userSportConsume })

    const { myRank } = await read(sport.getRanking, { ...everything, projectType: 4 })
    expectOne({ list: km(today), home: homeTab.todaySportDistance, ranking: myRank.sportDistance })
    const day = await read(sport.getSportTotalData, { date: dateOf() })
    expectOne({ list: kcal(today), day: day.sportConsume })
    const lessons = await read(home.sportStatistics, { type: -1 })
    expectOne({
      parts: kcal(today) + Number(lessons.todaySportConsume),
      home: homeTab.todaySportConsumeKcal,
      poster: poster.totalDissipations,
      diet: (await read(food.listInfoByUserIdAndNowTime, { date: dateOf(), tag: 1 })).sport,
    })

    const date = dateOf(dayjs(now()).subtract(1, 'week'))
    const report = await read(weekReport, { date })
    expectOne({ list: km(await workoutsOn(...weekAround(date))), report: report.sportMileage })
  })

  it('what was eaten today is the same in the diary and on the tabs', async () => {
    const day = await read(food.foodRecipelistInfo, { addTime: dateOf(), toUserId: id })
    const isNight = dayjs(now()).hour() < 7
    expect(Object.values(day).some((meal) => Number(meal.caloricKcalTotal))).toBe(!isNight)
    expectOne({
      diary: sum(Object.values(day), (meal) => meal.caloricKcalTotal),
      heading: (await read(food.listInfoByUserIdAndNowTime, { date: dateOf(), tag: 1 })).diet,
      home: (await read(home.getIndexDetails)).userFoodKcal,
      mine: (await read(statistics)).userFoodKcal,
    })
  })

  it('an order is the same in the list, its detail, its payment and its refund', async () => {
    for (const {
      orderNumber,
      type,
      status,
      price,
      startTime,
      coachName,
      payType,
    } of await orders()) {
      const listed = { price, startTime, coachName }
      if (type === orderKind.online) {
        const detail = await order.onlineorderDetail({ orderNum: orderNumber })
        expect(detail).toMatchObject({ orderStateNum: status, personalOnlineLiveVo: listed })
      } else if (type === orderKind.package) {
        expect(await read(order.getPrivateDeta, { orderNumber })).toMatchObject({
          status,
          totalPrice: price,
        })
      } else {
        const detail =
          type === orderKind.door
            ? read(order.getDoor, { orderNumber })
            : read(order.getSiteDeta, { orderNumber, latitude: '', longitude: '' })
        expect(await detail).toMatchObject({ status, ...listed })
      }
      if (payType) expectOne({ price, paid: (await read(queryPayInfo, { orderNumber })).payAmount })
      const refund = await read(order.getRefund, { orderNumber }).catch(() => undefined)
      if (refund)
        expectOne({
          price,
          refund: refund.price,
          parts: sum(refund.priceDetail, (part) => part.value),
        })
    }
  })

  it('she has one lesson at a time, and a classroom is open only for the next', () => {
    const open = openOrdersOf(id)
      .filter(({ stage }) => stage !== 'refunding')
      .sort((one, other) => one.startsAt! - other.startsAt!)
    const ends = open.map(({ startsAt, minutes }) => startsAt! + minutes * 60_000)
    expect(open.filter(({ startsAt }, place) => startsAt! < ends[place - 1])).toEqual([])
    expect(open.map(hasRoom)).toEqual([true, true, false, false, false])
  })

  it('the lessons held are counted alike', async () => {
    const held = (await orders()).filter(({ realityEndTime }) => realityEndTime)
    const [totals, mineTab] = [await read(userCourseTotal), await read(statistics)]
    expectOne({
      list: held.length,
      totals: totals.totalCount,
      kinds: sum(Object.values(totals.detail), ({ count }) => count),
      mine: mineTab.userCourseTotalKcal,
      dashboard: (await read(home.sportStatistics, { type: -1 })).lessonTotalCount,
      poster: (await read(home.getIndexNewShare)).orderCount,
    })
    expectOne({
      list: sum(held, (one) => one.duration),
      totals: totals.totalDuration,
      mine: mineTab.userTotalHours,
    })
  })

  it('balance, coins and coupons are what their lists add up to', async () => {
    const { balance, euro } = await read(wallet.walletDetail)
    const { records } = await read(wallet.balanceList, everything)
    const isSpent = ({ transactionType }: (typeof records)[number]) =>
      [20, 47].includes(transactionType)
    expectOne({
      balance,
      ledger: balanceOf(records.map((row) => Number(row.amount) * (isSpent(row) ? -1 : 1))),
    })

    const coins = []
    for (let back = 0; back < 6; back++) {
      const createTime = dayjs(now()).subtract(back, 'month').format('YYYY-MM')
      const month = await read(wallet.euroList, { ...everything, createTime })
      const changes = month.page.records.map(
        (row) => Number(row.euro) * (row.transactionType === 1 ? 1 : -1),
      )
      expectOne({
        rows: sum(changes, Number),
        heading: Number(month.totalPayEuro) - Number(month.totalExpense),
      })
      coins.push(...changes)
    }
    expectOne({ euro, ledger: balanceOf(coins), gifts: (await read(getUserR)).euro })

    expectOne({
      list: (await read(coupon.getList, { ...everything, couponType: 3 })).total,
      heading: (await read(coupon.getTotal)).courseCount,
      wallet: await read(wallet.userCouponCount),
    })
  })

  it('energy is what its ledger adds up to, and the ledger knows each sign-in and exchange', async () => {
    const ledger = await read(energy.getDetail, { ...everything, year: '', month: '' })
    const { availablePoint } = await read(energy.getPowerCenter)
    expectOne({
      availablePoint,
      ledger: balanceOf(ledger.map((line) => Number(line.pointsChange))),
    })

    const { signDays, signRecords } = await read(energy.getSignMonth)
    const signIns = ledger.filter(
      (line) => line.reason === '每日签到' && dayjs(line.createTime).isSame(now(), 'month'),
    )
    expectOne({
      signDays,
      ledger: signIns.length,
      calendar: signRecords.filter((day) => day.isSign && day.isMonthDay).length,
    })

    for (const bought of (await read(getOrderList, { ...everything, status: 0 })).records) {
      const lines = ledger.filter(({ orderNo }) => orderNo === bought.orderNo)
      const cost = bought.orderStatusDesc === '已取消' ? 0 : bought.totalPrice
      expectOne({ cost, ledger: sum(lines, (line) => -line.pointsChange) })
    }
  })

  it('a meal in the diary has done its task, and the first one its welcome task', async () => {
    const { dailyRecordList, newPeopleRecordList } = await read(energy.getPowerCenter)
    const diet = ({ type }: energy.EnergyTask) => type === 7
    expectOne({ task: dailyRecordList.find(diet)!.complete, diary: eatenKcal(demoUser.id) > 0 })
    expect(newPeopleRecordList.filter(({ complete }) => !complete).filter(diet)).toEqual([])
  })

  it('a live class has its replay only when its time is up', () => {
    const early = classesOn(dateOf()).filter(
      ({ status, startsAt, subject }) =>
        status === 'closed' && startsAt + subject.minutes * 60_000 > now(),
    )
    // The one for early risers stands at midnight.
    expect(early.filter(({ startsAt }) => dayjs(startsAt).hour())).toEqual([])
  })

  it('an announcement has the time of its notice', async () => {
    const { records } = await read(categoryMessagelist, { ...everything, category: 1200 })
    for (const { id } of announcements) {
      expectOne({
        notice: records.find(({ serviceTag }) => serviceTag === id)!.time,
        detail: (await read(noticeDetails, { id })).createTime,
      })
    }
  })
})
