import type { Once } from '@/api/endpoint'
import type { PageQuery } from '@/api/model'
import { getList, type BookingMode } from '@/api/order'
import { toPay, type PayKind } from '@/api/pay'
import { findRecord, noteRecords } from '@/common/records'
import { untilKnown } from '@/config/sendOnce'
import { usePage } from '@/host/pages'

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

/** Lessons stand among the user's orders. Of all else only what is paid counts. */
const isListed = ({ type, pageType }: Checkout) => typeof type === 'number' && !pageType

/**
 * Orders something, asks what is due for it, and opens the checkout in place of this page, or on
 * top of it. Send it through `useSubmit`, together with the checks before it: a second tap would
 * order twice. A lesson whose reply is lost is found among the orders to pay:
 *
 *     const { submit } = useSubmit(async () => {
 *       if (isComplete()) await createThenPay(form.value, saveOrder, { type: courseKind.gym })
 *     })
 */
export function useCreateThenPay() {
  const { isInSight, leadOn, push, replace } = usePage()

  /** The lesson that was ordered here last. Whoever is back unpaid and asks for the same pays that. */
  let ordered = { wish: '', orderNumber: '' }
  const isOrdered = async (wish: string) =>
    wish === ordered.wish &&
    !!(await findRecord(ordersToPay, ({ orderNumber }) => orderNumber === ordered.orderNumber))

  async function orderLesson(create: (once: Once<string>) => Promise<string>, wish: string) {
    if (await isOrdered(wish)) return ordered.orderNumber
    const findNew = await noteRecords(ordersToPay, (order) => order.orderNumber)
    // Whoever has left the page meanwhile orders nothing.
    if (!isInSight()) return undefined
    const orderNumber = await create({ whatBecame: async () => (await findNew())?.orderNumber })
    ordered = { wish, orderNumber }
    return orderNumber
  }

  return async <Wish>(
    wish: Wish,
    create: (wish: Wish, once: Once<string>) => Promise<string>,
    checkout: Checkout,
    { onTop = false } = {},
  ) => {
    const order = (once: Once<string>) => create(wish, once)
    const orderNumber = isListed(checkout)
      ? await orderLesson(order, JSON.stringify(wish))
      : await order({ whatBecame: async () => undefined })
    if (!orderNumber) return
    // The order is there: a dead line only delays its payment.
    const payInfo = await untilKnown(() => toPay({ orderNumber }))
    if (!payInfo || !isInSight()) return
    const query = { ...checkout, payInfo }
    const page = 'subPackages/pay/pay'
    await leadOn(() => (onTop ? push(page, { ...query, orderNumber }) : replace(page, query)))
  }
}
