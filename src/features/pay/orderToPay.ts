import { dayjs } from '@/common/beijing'
import { getStored, setStored } from '@/host/storage'

/** Days after which the same wish means another order, also where the user never heard of the first. */
const remembered = 3

const known = () =>
  (getStored('ordersToPay') || []).filter(({ at }) => dayjs().diff(at, 'day') < remembered)

/**
 * The order that was last made for this, if the user hasn't read that it is paid. It outlives the
 * app, which the system may end while a wallet has the front.
 */
export const orderedLast = (thing: string) => known().find((order) => order.thing === thing)

export const rememberOrder = (order: { thing: string; wish: string; orderNumber: string }) =>
  setStored('ordersToPay', [
    { ...order, at: dayjs().valueOf() },
    ...known().filter(({ thing }) => thing !== order.thing),
  ])

/** The user reads that it is paid: who wants the same from now on wants another one. */
export const forgetOrder = (orderNumber: string) =>
  setStored(
    'ordersToPay',
    known().filter((order) => order.orderNumber !== orderNumber),
  )
