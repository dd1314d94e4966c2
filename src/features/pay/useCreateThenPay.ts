import { toPay, type PayKind } from '@/api/pay'
import { usePage } from '@/host/pages'

/** How the checkout is told what it collects for, and where the user goes from there. */
export interface Checkout {
  type: PayKind
  /** 1 published for any coach to take, 2 booked with a chosen coach. */
  orderMode?: 1 | 2
  /** The order's own page. After "sityDetail" the user is led to the order list instead. */
  route?: 'doorDetail' | 'siteDetail' | 'sityDetail'
  /** A tip for the coach of a lesson of that `type`. */
  pageType?: 'reward'
}

/**
 * Orders something, asks what is due for it, and opens the checkout in place of this page, or on
 * top of it. Send it through `useSubmit`, together with the checks before it: a second tap would
 * order twice.
 *
 *     const { submit } = useSubmit(async () => {
 *       if (isComplete()) await createThenPay(() => saveOrder(form.value), { type: 3 })
 *     })
 */
export function useCreateThenPay() {
  const { isInSight, leadOn, push, replace } = usePage()

  return async (create: () => Promise<string>, checkout: Checkout, { onTop = false } = {}) => {
    // Whoever has left the page meanwhile orders nothing, and is not taken elsewhere.
    if (!isInSight()) return
    const orderNumber = await create()
    if (!orderNumber) return
    const payInfo = await toPay({ orderNumber })
    if (!payInfo || !isInSight()) return
    const query = { ...checkout, payInfo }
    const page = 'subPackages/pay/pay'
    await leadOn(() => (onTop ? push(page, { ...query, orderNumber }) : replace(page, query)))
  }
}
