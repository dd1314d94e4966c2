import { beforeEach, expect, it } from 'vitest'
import { getDoor, onlineorderDetail, showPop, userEndLessons } from '../../../src/api/order'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import { demoUser, register } from '../../world/account/accounts'
import { happen, ordersOf } from '../../world/orders/orders'
import type { Stage } from '../../world/orders/stages'

beforeEach(() => {
  reset()
  callAs()
})

const demo = (kind: number, stage: Stage) =>
  ordersOf(demoUser.id).find((order) => order.kind === kind && order.stage === stage)!

it('shows a lesson to its user only, and only as what it is', async () => {
  const [door, online] = [demo(1, 'finished').number, demo(2, 'running').number]
  await expect(getDoor({ params: { orderNumber: online } })).rejects.toThrow('订单不存在')
  await expect(onlineorderDetail({ orderNum: door })).rejects.toThrow('订单不存在')
  callAs(register('13900139000').account.phone)
  for (const ask of [
    () => getDoor({ params: { orderNumber: door } }),
    () => showPop({ params: { orderNo: door } }),
    () => onlineorderDetail({ orderNum: online }),
    () => userEndLessons({ orderNumber: online }, once),
  ])
    await expect(ask()).rejects.toThrow('订单不存在')
})

it('counts an online lesson down, and tells of its energy while the evaluation is due', async () => {
  const order = demo(2, 'running')
  const told = () => showPop({ params: { orderNo: order.number } })
  advance(44 * 60_000)
  expect(await onlineorderDetail({ orderNum: order.number })).toMatchObject({
    timeRemainingSeconds: expect.closeTo(60, -1),
  })
  expect(await told()).toEqual({ show: false })
  happen(order, 'finish', 'coach')
  expect(await told()).toEqual({ show: true })
  happen(order, 'evaluate', 'user')
  expect(await told()).toEqual({ show: false })
})
