/** The orders of the energy store. Stock, sales and the ledger's lines all follow from them. */
import dayjs from 'dayjs'
import type { Address } from '../../../src/api/address'
import type { GoodsSpec } from '../../../src/api/energyStore'
import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { demoParcelAddress } from '../account/addresses'
import { newId, now, seeded } from '../state'
import { firstSpecs, goodsOf, type Goods, type GoodsKey } from './goods'

/** What each stage follows on. */
const stageBefore = {
  paid: 'unpaid',
  shipped: 'paid',
  received: 'shipped',
  cancelled: 'paid',
} as const
type Step = keyof typeof stageBefore
export type StoreStage = Step | 'unpaid'

export interface StoreOrder {
  number: string
  /** Of its parcel, once there is one. */
  parcelId: string
  userId: string
  goods: Goods
  specs: GoodsSpec[]
  count: number
  /** As it was when the order was made. */
  address: Omit<Address, 'id'>
  stage: StoreStage
  /** `delivered` is the courier's word; only the user's makes it `received`. */
  times: { unpaid: number } & Partial<Record<Step | 'delivered', number>>
}
type Wish = Pick<StoreOrder, 'userId' | 'goods' | 'specs' | 'count' | 'address'>

const make = (wish: Wish, at: number): StoreOrder => ({
  ...wish,
  number: `NL${dayjs(at).format('YYYYMMDD')}${newId().slice(-8)}`,
  parcelId: newId(),
  stage: 'unpaid',
  times: { unpaid: at },
})

/** With the hours after the order at which it came to each stage. */
const demoSeeds: [daysAgo: number, GoodsKey, count: number, Partial<Record<Step, number>>][] = [
  [33, 'towel', 1, { shipped: 19, received: 75 }],
  [16, 'cap', 1, { cancelled: 14 }],
  [3, 'rope', 1, { shipped: 20 }],
  [1, 'socks', 2, {}],
]

const demoOrders = () =>
  demoSeeds.map(([daysAgo, key, count, steps]) => {
    const goods = goodsOf(key)
    const at = dayjs(now()).subtract(daysAgo, 'day').hour(20).minute(daysAgo).second(26)
    const wish = { userId: demoUser.id, goods, specs: firstSpecs(goods), count }
    const order = make({ ...wish, address: demoParcelAddress }, at.valueOf())
    for (const [step, hours] of Object.entries({ paid: 0, ...steps })) {
      moveTo(order, step as Step, at.add(hours, 'hour').valueOf())
    }
    return order
  })

const orders = seeded(demoOrders)

export function keepStoreOrder(wish: Wish) {
  const order = make(wish, now())
  orders().push(order)
  return order
}

export function moveTo(order: StoreOrder, step: Step, at = now()) {
  if (order.stage !== stageBefore[step]) refuse('当前订单状态不支持此操作')
  order.stage = step
  order.times[step] = at
  if (step === 'received') order.times.delivered ??= at
}

/** The latest first. What was never paid is never listed. */
export const storeOrdersOf = (userId: string) =>
  orders()
    .filter((order) => order.userId === userId && order.stage !== 'unpaid')
    .reverse()

export const storeOrderOf = (userId: string, number: string) =>
  orders().find((order) => order.userId === userId && order.number === number) ??
  refuse('订单不存在')

export const costOf = ({ goods, count }: Pick<StoreOrder, 'goods' | 'count'>) => goods.price * count

/** How many have left the shelf by these orders. */
export const exchanged = (goods: Goods) =>
  orders()
    .filter((order) => order.goods === goods && !['unpaid', 'cancelled'].includes(order.stage))
    .reduce((sum, { count }) => sum + count, 0)

export const stockOf = (goods: Goods) => goods.stock - exchanged(goods)

/** What the user's orders took and gave back, as lines of the energy ledger. */
export const spentInStore = (userId: string) =>
  storeOrdersOf(userId)
    .reverse()
    .flatMap((order) => {
      const { number: orderNo, goods, times } = order
      const cost = costOf(order)
      const spent = { at: times.paid!, reason: `兑换${goods.name}`, change: -cost, orderNo }
      return times.cancelled
        ? [spent, { at: times.cancelled, reason: '兑换取消，能量退回', change: cost, orderNo }]
        : [spent]
    })
