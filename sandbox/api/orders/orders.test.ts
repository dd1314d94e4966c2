import { beforeEach, expect, it } from 'vitest'
import { addressFor } from '../../../src/api/address'
import * as booking from '../../../src/api/booking'
import type { CourseInfo } from '../../../src/api/booking'
import { mobilePay, mobilePayOrder, payOrderCheck, toPay, type PayInfo } from '../../../src/api/pay'
import { answered } from '../../../src/host/failure'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import { web } from '../../server'
import { demoUser, register } from '../../world/account/accounts'
import { addressesOfType } from '../../world/account/addresses'
import { coachNamed } from '../../world/booking/coaches'
import { courseNamed, type CourseName } from '../../world/booking/courses'

beforeEach(() => {
  reset()
  callAs()
})

const idOf = (coachName: string) => coachNamed(coachName).id
const query = (course: CourseName, coach: string) => ({
  params: { id: courseNamed(course).id, cityCode: '310100', coachId: idOf(coach) },
})
const home = { cityCode: '310101', latitude: 31.2231, longitude: 121.4816 }

async function freeTime(coachId: string, courseId: string, type: 1 | 2) {
  const days = await booking.coachGetTime2({ params: { coachId, courseId, type } }).then(answered)
  return days.flatMap(({ selectOptions }) => selectOptions).find(({ isSelect }) => !isSelect)!.value
}

interface Choice {
  info: CourseInfo
  coachId: string
  couponId: string
  total: string
  cardNo?: string
  startTime?: string
  /** Where the app says that it is. */
  place?: Partial<booking.DoorOrder>
}

/** What the app sends along, and the backend has no use for. */
const idle = {
  personalInfo: {},
  couponPrice: 0,
  originalPrice: 0,
  originalCoursePrice: 0,
}

/** Orders as the app does it. */
const save = {
  door: async ({ info, coachId, couponId, total, cardNo, startTime, place }: Choice) =>
    booking.doorSave(
      {
        ...idle,
        ...home,
        userAddressId: addressesOfType(demoUser.id, addressFor.coach)[0].id,
        ...place,
        coachId,
        couponId,
        reservationServiceId: info.id,
        startTime: startTime ?? (await freeTime(coachId, info.id, 1)),
        totalPrice: total,
        measuredCardNo: cardNo ?? null,
        userAddress: '',
        reservationSex: 0,
        reservationRemark: '',
        settingPrice: 0,
      },
      once,
    ),
  online: async ({ info, coachId, couponId, total }: Choice) =>
    booking.onlineSave(
      {
        coachId,
        couponId,
        reservationServiceId: info.id,
        expectStartTime: await freeTime(coachId, info.id, 2),
        price: total,
        expectEndTime: '',
        originalPrice: 0,
        payChannelSource: 1,
      },
      once,
    ),
  free: ({ info, coachId, couponId, total }: Choice) =>
    booking.gymsiteSave(
      {
        coachId,
        couponId,
        courseId: info.id,
        price: total,
        ...idle,
        coursePrice: total,
        notes: '',
        priceMode: 1,
      },
      once,
    ),
  package: ({ info, coachId, couponId, total }: Choice) =>
    booking.sjkbOrderSave(
      {
        coachId,
        couponId,
        courseTypeId: info.id,
        totalPrice: total,
        ...idle,
        price: 0,
        actualPrice: total,
        classHour: 0,
        remark: '',
      },
      once,
    ),
}

const infoOf = {
  door: booking.courseDetail,
  free: booking.courseDetail,
  online: booking.courseDetailX,
  package: booking.courseDetailSJKB,
}

it.each<[string, keyof typeof save, CourseName, string, coupon: string, total: string]>([
  ['a door lesson', 'door', '上门减脂塑形', '陆一鸣', '', '241.00'],
  ['an amount off', 'door', '上门减脂塑形', '陆一鸣', '到家私教立减券', '191.00'],
  ['a trial price and the way', 'door', '上门减脂塑形', '顾清和', '上门减脂塑形首次体验', '104.00'],
  ['a discount', 'online', '线上减脂私教', '林知远', '私教课折扣券', '142.80'],
  ['a trial price above the course', 'free', '运动后拉伸放松', '沈若溪', '自由教练体验券', '99.00'],
  ['a trial for nothing', 'free', '体态评估', '许南星', '体态评估首次体验', '0.00'],
  ['a package', 'package', '减脂塑形课包', '沈若溪', '课包满减券', '2100.00'],
])('charges its own price for %s', async (_, way, course, coach, title, total) => {
  const info = await infoOf[way](query(course, coach)).then(answered)
  const coupon = info.couponInfos?.find(({ couponTitle }) => couponTitle === title)
  const choice = { info, coachId: idOf(coach), couponId: coupon?.id ?? '', total }
  await expect(save[way]({ ...choice, total: String(Number(total) - 0.01) })).rejects.toThrow(
    '价格已更新',
  )
  const orderNumber = await save[way](choice)
  expect(await toPay({ orderNumber })).toMatchObject({ outTradeNo: orderNumber, totalFee: total })
})

it.each([
  ['elsewhere', { latitude: 31.36, longitude: 121.4 }],
  ['nowhere', { latitude: 'x', longitude: 'x' }],
])('charges the way to the saved address, though the order places it %s', async (_, elsewhere) => {
  const info = await booking.courseDetail(query('上门减脂塑形', '陆一鸣')).then(answered)
  const choice = { info, coachId: idOf('陆一鸣'), couponId: '', place: elsewhere }
  await expect(save.door({ ...choice, total: 'x' })).rejects.toThrow('价格已更新')
  const orderNumber = await save.door({ ...choice, total: '241.00' })
  expect(await toPay({ orderNumber })).toMatchObject({ totalFee: '241.00' })
})

it('comes with a coach to a saved address only', async () => {
  const info = await booking.courseDetail(query('上门减脂塑形', '陆一鸣')).then(answered)
  const place = { userAddressId: undefined }
  const choice = { info, coachId: idOf('陆一鸣'), couponId: '', total: '241.00', place }
  await expect(save.door(choice)).rejects.toThrow('请选择上门地址')
})

it('lets a count card pay all but the way, where coupons are no good', async () => {
  const info = await booking.courseDetail(query('产后恢复训练', '顾清和')).then(answered)
  expect(info.couponInfos).toEqual([])
  const cards = () =>
    booking.myCards({
      params: { cardStatus: 1, cityCode: '310100', courseType: info.id, current: 1, size: 10 },
    })
  const [{ cardNo, measuredRemainderCount }] = (await cards().then(answered)).records
  const choice = { info, coachId: idOf('顾清和'), couponId: '', total: '5.00' }
  await pay(await save.door({ ...choice, cardNo }))
  expect((await cards().then(answered)).records[0].measuredRemainderCount).toBe(
    measuredRemainderCount - 1,
  )
})

const request = (info: PayInfo, payType: '1' | '2' | 200) =>
  mobilePay({ ...info, payType, paid: 0, payWay: 2 })

/** Opens the wallet; what it answers is how to pay there. */
async function openWallet(orderNumber: string) {
  const order = await request(await toPay({ orderNumber }), '1')
  const body = JSON.stringify({ secret: new URLSearchParams(order as string).get('sign') })
  return async () => {
    const reply = await web.request('/qen-wallet/pay', { method: 'POST', body })
    return ((await reply.json()) as { data: { paid: boolean } }).data.paid
  }
}
const pay = async (orderNumber: string) => (await openWallet(orderNumber))()

async function lesson(startTime?: string) {
  const info = await booking.courseDetail(query('上门增肌力量', '林知远')).then(answered)
  const choice = { info, coachId: idOf('林知远'), couponId: '', total: '387.00', startTime }
  return save.door(choice)
}

it('keeps the deadline of a payment, however often it is asked for', async () => {
  const orderNumber = await lesson()
  const { lastTime } = await toPay({ orderNumber })
  advance(29 * 60_000)
  expect((await toPay({ orderNumber })).lastTime).toBe(lastTime)
  await payOrderCheck({ params: { orderNo: orderNumber } })
  const payTooLate = await openWallet(orderNumber)
  advance(60_000)
  await expect(payOrderCheck({ params: { orderNo: orderNumber } })).rejects.toThrow('重新下单')
  expect(await payTooLate()).toBe(false)
})

it('takes the money once, and the hour for good', async () => {
  const info = await booking.courseDetail(query('上门增肌力量', '林知远')).then(answered)
  const startTime = await freeTime(idOf('林知远'), info.id, 1)
  const [first, second] = [await lesson(startTime), await lesson(startTime)]
  const isPaid = () => mobilePayOrder({ params: { orderNumber: first } })
  const due = await toPay({ orderNumber: first })
  await expect(request({ ...due, totalFee: 0 }, 200)).rejects.toThrow('金额有误')
  await expect(request(due, 200)).rejects.toThrow('尚未支付')
  expect(await isPaid()).toBe(false)
  expect(await pay(first)).toBe(true)
  expect(await isPaid()).toBe(true)

  await expect(pay(first)).rejects.toThrow('已支付')
  await expect(pay(second)).rejects.toThrow('已被预约')
  await expect(lesson(startTime)).rejects.toThrow('已被预约')
  expect(await freeTime(idOf('林知远'), info.id, 1)).not.toBe(startTime)
})

it('confirms an order for nothing at once, and only one for each trial', async () => {
  const info = await booking.courseDetail(query('体态评估', '许南星')).then(answered)
  const [{ id: couponId }] = info.couponInfos!
  const choice = { info, coachId: idOf('许南星'), couponId, total: '0.00' }
  const [orderNumber, again] = [await save.free(choice), await save.free(choice)]
  const due = await toPay({ orderNumber })
  await expect(request(due, '2')).rejects.toThrow('无需支付')
  await request(due, 200)
  expect(await mobilePayOrder({ params: { orderNumber } })).toBe(true)
  await expect(request(await toPay({ orderNumber: again }), 200)).rejects.toThrow('优惠券已使用')
  expect(
    (await booking.courseDetail(query('体态评估', '许南星')).then(answered)).trialPrice,
  ).toBeNull()
})

it('keeps an order from other users', async () => {
  const orderNumber = await lesson()
  register('13900139000')
  callAs('13900139000')
  await expect(toPay({ orderNumber })).rejects.toThrow('订单不存在')
})
