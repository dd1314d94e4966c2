import type { Once } from '@/api/endpoint'
import type { PageQuery } from '@/api/model'
import { getList, type BookingMode } from '@/api/order'
import { mobilePayOrder, toPay, type PayKind } from '@/api/pay'
import { dayjs } from '@/common/beijing'
import { userId } from '@/common/profile'
import { findRecord, noteRecords } from '@/common/records'
import { untilKnown } from '@/config/sendOnce'
import { isFinalRefusal } from '@/host/failure'
import { usePage } from '@/host/pages'
import { orderedFor, rememberOrder } from './orderToPay'

/** How the checkout is told what it collects for, and where the user goes from there. */
export interface Checkout {
  type: PayKind
  orderMode?: BookingMode
  /** The order's own page. After "sityDetail" the user is led to the order list instead. */
  route?: 'doorDetail' | 'siteDetail' | 'sityDetail'
  /** A tip for the coach of a lesson of that `type`. */
  pageType?: 'reward'
}

const ordersToPay = (page: PageQuery) => getList({ params: { ...page, status: 1 } })
const cancelledOrders = (page: PageQuery) => getList({ params: { ...page, status: 5 } })

/** Lessons stand among the user's orders. Of all else only what is paid counts. */
const isListed = ({ type, pageType }: Checkout) => typeof type === 'number' && !pageType

/** Whether the checkout can collect for an order, or say that it is paid. */
async function isStanding(orderNumber: string, checkout: Checkout) {
  try {
    const isPaid = await mobilePayOrder({ params: { orderNumber } })
    if (isListed(checkout)) {
      const orders = isPaid ? cancelledOrders : ordersToPay
      const found = await findRecord(orders, (order) => order.orderNumber === orderNumber)
      return isPaid ? !found : !!found
    }
    if (isPaid) return true
    const { lastTime } = await toPay({ orderNumber })
    return !lastTime || dayjs().isBefore(lastTime)
  } catch (error) {
    if (isFinalRefusal(error)) return false
    throw error
  }
}

/**
 * Orders something, asks what is due for it, and opens the checkout in place of this page, or on
 * top of it. Whoever comes back from there unpaid and asks for the same pays the order that is there.
 * Send it through `useSubmit`, together with the checks before it: a second tap would order twice.
 * A lesson whose reply is lost is found among the orders to pay:
 *
 *     const { submit } = useSubmit(async () => {
 *       if (isComplete()) await createThenPay(form.value, saveOrder, { type: courseKind.gym })
 *     })
 *
 * Answers the order's number, unless the user has gone elsewhere.
 */
export function useCreateThenPay(isWanted = usePage().isInSight) {
  const { leadOn, push, replace } = usePage()

  return async <Wish>(
    wish: Wish,
    create: (wish: Wish, once: Once<string>) => Promise<string>,
    checkout: Checkout,
    { onTop = false } = {},
  ) => {
    async function order() {
      const asked = JSON.stringify([userId(), checkout, wish])
      const earlier = orderedFor(asked)
      if (earlier && (await isStanding(earlier, checkout))) return earlier
      const findNew = isListed(checkout)
        ? await noteRecords(ordersToPay, (lesson) => lesson.orderNumber)
        : undefined
      // Whoever has left meanwhile orders nothing.
      if (!isWanted()) return undefined
      const whatBecame = async () => (await findNew?.())?.orderNumber
      const orderNumber = await create(wish, { whatBecame })
      rememberOrder(asked, orderNumber)
      return orderNumber
    }

    const orderNumber = await order()
    if (!orderNumber) return undefined
    // The order is there: a dead line only delays its payment.
    const payInfo = await untilKnown(() => toPay({ orderNumber }))
    if (!payInfo || !isWanted()) return undefined
    const query = { ...checkout, payInfo }
    const page = 'subPackages/pay/pay'
    await leadOn(() => (onTop ? push(page, { ...query, orderNumber }) : replace(page, query)))
    return orderNumber
  }
}
