import type { Once } from '@/api/endpoint'
import type { PageQuery } from '@/api/model'
import { getList, type BookingMode } from '@/api/order'
import { toPay, type PayKind } from '@/api/pay'
import { noteRecords } from '@/common/records'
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
 *       if (isComplete()) await createThenPay((once) => saveOrder(form.value, once), { type: courseKind.gym })
 *     })
 */
export function useCreateThenPay() {
  const { isInSight, leadOn, push, replace } = usePage()

  return async (
    create: (once: Once<string>) => Promise<string>,
    checkout: Checkout,
    { onTop = false } = {},
  ) => {
    const findNew = isListed(checkout)
      ? await noteRecords(ordersToPay, (order) => order.orderNumber)
      : undefined
    // Whoever has left the page meanwhile orders nothing, and is not taken elsewhere.
    if (!isInSight()) return
    const orderNumber = await create({ whatBecame: async () => (await findNew?.())?.orderNumber })
    if (!orderNumber) return
    // With the order there, another tap would make a second one: it must not fail here.
    const payInfo = await untilKnown(() => toPay({ orderNumber }))
    if (!payInfo || !isInSight()) return
    const query = { ...checkout, payInfo }
    const page = 'subPackages/pay/pay'
    await leadOn(() => (onTop ? push(page, { ...query, orderNumber }) : replace(page, query)))
  }
}
