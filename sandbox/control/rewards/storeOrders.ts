import { refuse } from '../../answer'
import { button } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { shipping } from '../../world/messages/noticeKinds'
import { sendTo } from '../../world/messages/notices'
import { moveTo, storeOrdersOf, type StoreOrder } from '../../world/rewards/storeOrders'
import { now } from '../../world/state'

const latest = (fits: (order: StoreOrder) => boolean, none: string, phone?: string) =>
  storeOrdersOf(userWith(phone).id).find(fits) ?? refuse(none)

const latestPaid = (phone?: string) =>
  latest(({ stage }) => stage === 'paid', '没有待发货的兑换订单', phone)

/** The warehouse sends the latest order that waits, and tells the user. */
export function ship(phone?: string) {
  const order = latestPaid(phone)
  moveTo(order, 'shipped')
  sendTo(order.userId, 19, shipping(order))
}

/** The courier brings the latest parcel. Confirming it is left to the user. */
export function deliver(phone?: string) {
  const order = latest(({ times }) => !!times.shipped && !times.delivered, '没有在途的包裹', phone)
  order.times.delivered = now()
}

/** The store calls off the latest order that waits: energy and stock come back. */
export const cancel = (phone?: string) => moveTo(latestPaid(phone), 'cancelled')

export const controls = [
  button('兑换订单发货', ({ user }) => ship(user.phone)),
  button('兑换包裹送达', ({ user }) => deliver(user.phone)),
  button('取消兑换订单', ({ user }) => cancel(user.phone)),
]
