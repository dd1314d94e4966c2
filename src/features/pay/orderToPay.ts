import { dayjs } from '@/common/beijing'
import { getStored, removeStored, setStored } from '@/host/storage'

/** Ms after which the same wish means another order. By then a lesson has to be paid. */
const remembered = 30 * 60_000

/**
 * The order that was made last, if it was for the same thing and the user hasn't heard that it is
 * paid. It outlives the app, which the system may end while a wallet has the front.
 */
export function orderedLast(thing: string) {
  const last = getStored('orderToPay')
  return last && last.thing === thing && dayjs().diff(last.at) < remembered ? last : undefined
}

export const rememberOrder = (order: { thing: string; wish: string; orderNumber: string }) =>
  setStored('orderToPay', { ...order, at: dayjs().valueOf() })

/** The user hears that it is paid: who wants the same from now on wants another one. */
export function forgetOrder(orderNumber: string) {
  const last = getStored('orderToPay')
  if (last && last.orderNumber === orderNumber) removeStored('orderToPay')
}
