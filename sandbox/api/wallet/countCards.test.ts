import { beforeEach, expect, it } from 'vitest'
import * as shop from '../../../src/api/countCard'
import { getDetail, getList, getUse } from '../../../src/api/myCountCards'
import { answered } from '../../../src/host/failure'
import { callAs } from '../../asApp'
import { advance, reset } from '../../control'
import { demoUser, register } from '../../world/account/accounts'
import { coachNamed } from '../../world/booking/coaches'
import { happen, keep } from '../../world/orders/orders'
import { pastOrder } from '../../world/orders/past'
import { cardFor, ownCard } from '../../world/wallet/countCards'

beforeEach(() => {
  reset()
  callAs()
})

const cardNo = 'CK20260001'
const paging = { current: 1, size: 10 }
const onSale = (cityCode: string) =>
  shop.getList({ params: { ...paging, cityCode } }).then(answered)

it('sells in the whole city, at its own price', async () => {
  const [{ id }] = (await onSale('310115')).records
  await expect(shop.createOrder({ measuredId: id, payAmount: '8.94' })).rejects.toThrow(
    '价格已更新',
  )
  expect((await onSale('540102')).records).toEqual([])
})

it('tells of the lesson that an order took, and that its cancellation gave back', async () => {
  const lesson = { course: '产后恢复训练', coach: coachNamed('顾清和'), stage: 'unpaid' } as const
  const order = keep(pastOrder({ ...lesson, userId: demoUser.id, cardNo }))
  expect(await getUse({ params: { cardNo } })).toEqual([])
  happen(order, 'pay', 'user')
  happen(order, 'cancel', 'user')
  expect(await getUse({ params: { cardNo } })).toMatchObject([
    { transactionType: 2, orderNo: order.number },
    { transactionType: 1, orderNo: order.number },
  ])
  expect(await getDetail({ params: { cardNo } })).toMatchObject({ measuredRemainderCount: 10 })
})

it('lets a card expire with the lessons left on it', async () => {
  const { course, city } = ownCard(demoUser.id, cardNo)
  advance(180 * 86_400_000)
  const { records } = await getList({ params: { ...paging, cardStatus: 3 } }).then(answered)
  expect(records.map((card) => card.cardNo)).toContain(cardNo)
  expect(cardFor(demoUser.id, cardNo, course.id, city.code)).toBeUndefined()
})

it.each([getDetail, getUse])("shows nobody another's card", async (ask) => {
  callAs(register('13900001111').account.phone)
  await expect(ask({ params: { cardNo } })).rejects.toThrow('次卡不存在')
})
