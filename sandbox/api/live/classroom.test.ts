import { orderKind } from '../../../src/api/order'
import { beforeEach, expect, it } from 'vitest'
import * as api from '../../../src/api/order'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import * as hand from '../../control/live/classroom'
import { demoUser, register } from '../../world/account/accounts'
import { gifts } from '../../world/live/gifts'
import { admission, onRoomMessages } from '../../world/messages/chatRooms'
import { ordersOf, type Order } from '../../world/orders/orders'
import { coinsOf, grantCoins } from '../../world/wallet/coins'

const minute = 60_000
const online = (stage: Order['stage']) =>
  ordersOf(demoUser.id).find((one) => one.kind === orderKind.online && one.stage === stage)!

let order: Order
let orderNumber: string
let commands: string[]
beforeEach(() => {
  reset()
  callAs()
  order = online('ready')
  orderNumber = order.number
  commands = []
  onRoomMessages((_, { payload }) => payload.description && commands.push(payload.description))
})

it('moves only by the coach, and counts only the time in class, for the order too', async () => {
  async function afterTenMinutes() {
    advance(10 * minute)
    const room = await api.onlineRoom({ orderNumber })
    expect(await api.onlineorderDetail({ orderNum: orderNumber })).toMatchObject({
      orderStateNum: room.state,
      timeRemainingSeconds: expect.closeTo(room.timeRemainingSeconds, -1),
    })
    return [room.state, Math.round(room.timeRemainingSeconds / 60)]
  }
  await api.onlineEnter({ orderNumber })
  await api.onlineStart({ orderNumber })
  const seen = [await afterTenMinutes()]
  for (const act of [hand.goOn, hand.pause, hand.goOn, hand.finish]) {
    act(order)
    seen.push(await afterTenMinutes())
  }
  expect(seen).toEqual([
    [26, 45],
    [27, 35],
    [26, 35],
    [27, 25],
    [25, 0],
  ])
  expect(commands.slice(1)).toEqual([
    'CoachContinueCourse',
    'CoachPauseCourse',
    'CoachContinueCourse',
    'FinshCourse',
  ])
})

it('bears repeated entering and leaving, and announces only a change', async () => {
  for (const call of [
    api.onlineLeave,
    api.onlineEnter,
    api.onlineEnter,
    api.onlineLeave,
    api.onlineLeave,
  ])
    await call({ orderNumber })
  expect(commands).toEqual(['EnterLiveRemind', 'LeaveLiveRemind'])
})

it('keeps everybody else out of the room, and its user out of one that is over', async () => {
  const { groupId, coachId } = await api.onlineRoom({ orderNumber })
  await expect(api.onlineRoom({ orderNumber: online('refunded').number })).rejects.toThrow(
    '教室已关闭',
  )
  const { account: stranger } = register('13900002222')
  grantCoins(stranger.id, 100)
  callAs(stranger.phone)
  for (const call of [api.onlineRoom, api.onlineEnter, api.onlineStart, api.onlineLeave])
    await expect(call({ orderNumber })).rejects.toThrow('订单不存在')
  await expect(api.chatPersonal({ groupId, content: '你好' }, once)).rejects.toThrow('教室不存在')
  const params = { orderNo: orderNumber, giftId: gifts[0].id, groupId, coachId }
  await expect(api.givePersonal({ params, ...once })).rejects.toThrow('教室不存在')
  expect(admission(groupId, stranger.id)).not.toBe(true)
  expect(admission(groupId, demoUser.id)).toBe(true)
})

it("takes a gift's price, for the lesson's own coach only", async () => {
  const { groupId, coachId } = await api.onlineRoom({ orderNumber })
  const params = { orderNo: orderNumber, giftId: gifts[1].id, groupId, coachId }
  const before = coinsOf(demoUser.id)
  await expect(api.givePersonal({ params: { ...params, coachId: '1' }, ...once })).rejects.toThrow(
    '有误',
  )
  await api.givePersonal({ params, ...once })
  expect(before - coinsOf(demoUser.id)).toBe(gifts[1].giftPrice)
})
