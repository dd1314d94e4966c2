import { beforeEach, describe, expect, it } from 'vitest'
import { commentLook, commentSubmit } from '../../../src/api/booking'
import * as scored from '../../../src/api/evaluation'
import * as api from '../../../src/api/order'
import { toPay } from '../../../src/api/pay'
import { answered } from '../../../src/host/failure'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import { accept } from '../../control/orders/coach'
import * as cashier from '../../control/orders/refunds'
import { startsIn } from '../../control/orders/times'
import '../../server'
import { demoUser, register } from '../../world/account/accounts'
import { coachNamed } from '../../world/booking/coaches'
import { noticesOf } from '../../world/messages/notices'
import { commentsOn } from '../../world/orders/evaluations'
import { keep } from '../../world/orders/orders'
import { pastOrder } from '../../world/orders/past'
import type { Stage } from '../../world/orders/stages'

beforeEach(() => {
  reset()
  callAs()
})

const minute = 60_000
const coach = coachNamed('林知远')
const past = (stage: Stage, atGym = false) =>
  pastOrder({
    userId: demoUser.id,
    course: atGym ? '增肌力量私教' : '上门增肌力量',
    coach,
    stage,
    atGym,
  })
const order = (stage: Stage, atGym = false) => keep(past(stage, atGym)).number

async function listed(orderNumber: string, status = 0) {
  const { records } = await api.getList({ params: { current: 1, size: 99, status } }).then(answered)
  return records.find((one) => one.orderNumber === orderNumber)
}

it.each([demoUser.phone, '13900139000'])('tells %s of each step once', async (phone) => {
  const { id } = register(phone).account
  callAs(phone)
  const { number: orderNumber } = keep({ ...past('paid'), userId: id })
  accept(orderNumber)
  await api.cancelNewDoor({ orderNumber }, once)
  advance(3 * minute)
  const told = noticesOf(id).filter(({ serviceTag }) => serviceTag === orderNumber)
  expect(told.map(({ text }) => /已接单|已取消|已受理|已到账/.exec(text)?.[0]).sort()).toEqual(
    ['已接单', '已取消', '已受理', '已到账'].sort(),
  )
})

describe('a cancellation', () => {
  async function progress(orderNumber: string) {
    const refund = await api.getRefund({ params: { orderNumber } }).then(answered)
    const { remark } = refund.cancelList[refund.refundStatus]
    return [refund.refundStatus, remark, (await listed(orderNumber, 5))?.statusName]
  }

  it.each([
    [4, false, null],
    [6, false, { isAlert: true }],
    [6, true, null],
    [6, undefined, null],
  ])(
    '%i minutes after paying, confirmed %s, answers %j',
    async (minutes, isTimeValidate, reply) => {
      const orderNumber = order('paid')
      advance(minutes * minute)
      expect(await api.cancelNewDoor({ orderNumber, isTimeValidate }, once)).toEqual(reply)
      expect((await listed(orderNumber))?.statusName).toBe(reply ? '待接单' : '退款中')
    },
  )

  it('is paid back in three steps, also when no coach answered', async () => {
    const orderNumber = order('paid')
    advance(8 * minute)
    expect(await progress(orderNumber)).toEqual([0, '发起退款', '退款中'])
    advance(minute)
    expect(await progress(orderNumber)).toEqual([1, '退款处理', '退款中'])
    advance(2 * minute)
    expect(await progress(orderNumber)).toEqual([2, '退款到账', '已退款'])
    expect(await api.getRefund({ params: { orderNumber } })).toMatchObject({
      price: (await listed(orderNumber))?.price,
    })
  })

  it('stays failed until somebody sees to it', async () => {
    const orderNumber = order('paid')
    await api.cancelNewDoor({ orderNumber }, once)
    cashier.fail(orderNumber)
    advance(60 * minute)
    expect(await progress(orderNumber)).toEqual([3, '退款失败', '退款中'])
    await expect(api.delOrder({ orderNumber })).rejects.toThrow('退款完成后')
    cashier.moveOn(orderNumber)
    expect(await progress(orderNumber)).toEqual([2, '退款到账', '已退款'])
  })

  it('has no refund where nothing was paid', async () => {
    const free = past('paid')
    const { number: orderNumber } = keep({ ...free, price: { ...free.price, fare: 0, total: 0 } })
    await api.cancelNewDoor({ orderNumber }, once)
    expect(await listed(orderNumber)).toMatchObject({ payType: 200, statusName: '已取消' })
    await expect(api.getRefund({ params: { orderNumber } })).rejects.toThrow('没有退款')
  })

  it('is refused half an hour before the lesson, and for another kind', async () => {
    const orderNumber = order('ready')
    await expect(api.cancelOnline({ orderNumber }, once)).rejects.toThrow('订单不存在')
    startsIn(30)(orderNumber)
    await expect(api.cancelNewDoor({ orderNumber }, once)).rejects.toThrow('不足30分钟')
  })
})

describe('an evaluation', () => {
  const stars = { type: 1, score: 80, commentTags: '专业耐心', isAnonymity: true }

  async function filled(type: number) {
    const { questionsList } = await scored.getList({ params: { type } }).then(answered)
    const list = questionsList.map(({ questionId, questionName, answerList: [best] }) => ({
      questionId,
      questionName,
      answerId: best.id,
      answerName: best.title,
    }))
    return { type, list, wholeEvaluate: 3, score: 84, content: '还行', isAnonymity: false }
  }

  it('in stars is given once, and becomes a comment without its author', async () => {
    const parentId = order('finished')
    await commentSubmit({ ...stars, parentId }, once)
    expect((await listed(parentId))?.isComment).toBe(3)
    expect(commentsOn(coach.id)[0]).toMatchObject({ stars: 4, author: undefined })
    await expect(scored.saveCommon({ ...(await filled(1)), parentId }, once)).rejects.toThrow(
      '已评价',
    )
  })

  it('in the scored form has stars too, and the gym gets one of its own', async () => {
    const parentId = order('finished', true)
    const ofGym = () => scored.getEvaluate({ params: { orderNumber: parentId, type: 6 } })
    await scored.saveCommon({ ...(await filled(5)), parentId }, once)
    const given = await commentLook({ params: { orderNumber: parentId, type: 5 } })
    expect(given).toMatchObject({ scoreStars: 3 })
    await expect(ofGym()).rejects.toThrow('暂无评价')
    await scored.saveCommon({ ...(await filled(6)), parentId, content: '很干净' }, once)
    expect(await ofGym()).toMatchObject({ content: '很干净', wholeEvaluateName: '一般' })
    expect(commentsOn(coach.id)[0]).toMatchObject({ content: '还行', author: { id: demoUser.id } })
  })

  it.each<[Stage, object, string]>([
    ['running', {}, '课程结束后'],
    ['finished', { score: 50 }, '1到5颗星'],
    ['finished', { type: 2 }, '类型'],
    ['finished', { commentTags: '加我微信' }, '标签'],
  ])('of an order that is %s is refused with %j', async (stage, change, why) => {
    await expect(
      commentSubmit({ ...stars, ...change, parentId: order(stage) }, once),
    ).rejects.toThrow(why)
  })
})

describe('a tip', () => {
  const tip = (amount: string, orderNumber = order('finished'), coachId = coach.id) =>
    api.createReward({ orderNumber, coachId, amount })

  it.each(['0.01', '8.8', '200'])('of %s has a bill without a deadline', async (amount) => {
    const due = await toPay({ orderNumber: await tip(amount) })
    expect(due).toMatchObject({ totalFee: Number(amount).toFixed(2), lastTime: null })
  })

  it.each(['0', '-1', '0.005', '200.01', '1e2', '八', ''])('of "%s" is refused', async (amount) => {
    await expect(tip(amount)).rejects.toThrow('金额')
  })

  it('goes only to the coach of a finished lesson', async () => {
    await expect(tip('5', order('ready'))).rejects.toThrow('课程结束后')
    await expect(tip('5', undefined, coachNamed('沈若溪').id)).rejects.toThrow('本次上课的教练')
  })
})

it('keeps all of it from other users', async () => {
  const orderNumber = order('evaluated')
  register('13900139000')
  callAs('13900139000')
  for (const call of [
    () => api.cancelNewDoor({ orderNumber }, once),
    () => api.getRefund({ params: { orderNumber } }),
    () => api.delOrder({ orderNumber }),
    () => api.createReward({ orderNumber, coachId: coach.id, amount: 1 }),
    () => commentLook({ params: { orderNumber, type: 1 } }),
  ])
    await expect(call()).rejects.toThrow('订单不存在')
  expect(await listed(orderNumber)).toBeUndefined()
})
