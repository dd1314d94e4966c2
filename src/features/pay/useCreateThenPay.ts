import type { Once } from '@/api/endpoint'
import type { PageQuery } from '@/api/model'
import { getList, type BookingMode, type OrderListItem } from '@/api/order'
import { mobilePayOrder, toPay, type PayInfo, type PayKind } from '@/api/pay'
import { dayjs } from '@/common/beijing'
import { userId } from '@/common/profile'
import { findRecord, noteRecords } from '@/common/records'
import { useNoted } from '@/composables/useNoted'
import { untilKnown } from '@/config/sendOnce'
import { ignoreFailure, isFinalRefusal } from '@/host/failure'
import { askUser } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { orderedLast, rememberOrder } from './orderToPay'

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

/** Whether an order is paid, or can be. Undefined where it is cancelled or too late. */
async function stateOf(orderNumber: string, checkout: Checkout, due: Promise<PayInfo>) {
  const isAmong = async (orders: typeof ordersToPay) =>
    !!(await findRecord(orders, (order) => order.orderNumber === orderNumber))
  try {
    const [isPaid, isOpen] = await Promise.all([
      mobilePayOrder({ params: { orderNumber } }),
      !isListed(checkout) || isAmong(ordersToPay),
    ])
    if (isPaid) return isListed(checkout) && (await isAmong(cancelledOrders)) ? undefined : 'paid'
    const { lastTime } = await due
    return isOpen && (!lastTime || dayjs().isBefore(lastTime)) ? 'due' : undefined
  } catch (error) {
    if (isFinalRefusal(error)) return undefined
    throw error
  }
}

/**
 * The user hasn't heard that it was paid: the app was ended meanwhile, or its line was dead. The
 * system's back cancels, and must order nothing.
 */
const buysAgain = () =>
  askUser({
    title: '之前的订单已支付',
    content: '您可以查看该订单，或再买一次',
    confirmText: '继续购买',
    cancelText: '查看订单',
  })

/** What makes two orders of lessons the same to the user, together with their kind. */
interface Lesson {
  coachId?: string
  courseId: string
}

/**
 * Orders something, asks what is due for it, and opens the checkout in place of this page, or on
 * top of it. Whoever comes back from there unpaid and asks for the same pays the order that is there.
 * Send it through `useSubmit`, together with the checks before it: a second tap would order twice.
 * Answers the order's number, unless the user has gone elsewhere.
 */
export function useCreateThenPay(isWanted = usePage().isInSight) {
  const { leadOn, push, replace } = usePage()

  return async <Wish>(
    wish: Wish,
    create: (wish: Wish) => Promise<string | undefined>,
    checkout: Checkout,
    { onTop = false, lesson }: { onTop?: boolean; lesson?: Lesson } = {},
  ) => {
    const asked = JSON.stringify([userId(), checkout, wish])
    // A paid lesson has taken its hour and used up its coupon: who wants it again can't choose them.
    const thing = lesson ? JSON.stringify([userId(), checkout.type, lesson]) : asked

    async function earlierOrder() {
      const last = orderedLast(thing)
      if (!last) return undefined
      const { orderNumber } = last
      const due = toPay({ orderNumber })
      due.catch(ignoreFailure)
      const state = await stateOf(orderNumber, checkout, due)
      if (state === 'due' && last.wish !== asked) return undefined
      if (!state || (state === 'paid' && isWanted() && (await buysAgain()))) return undefined
      return { orderNumber, due }
    }

    async function newOrder() {
      // Whoever has left meanwhile orders nothing.
      const orderNumber = isWanted() && (await create(wish))
      if (!orderNumber) return undefined
      rememberOrder({ thing, wish: asked, orderNumber })
      // The order is there: a dead line only delays its payment.
      return { orderNumber, due: untilKnown(() => toPay({ orderNumber })) }
    }

    const { orderNumber, due } = (await earlierOrder()) ?? (await newOrder()) ?? {}
    const payInfo = await due
    if (!payInfo || !isWanted()) return undefined
    const query = { ...checkout, payInfo }
    const page = 'subPackages/pay/pay'
    await leadOn(() => (onTop ? push(page, { ...query, orderNumber }) : replace(page, query)))
    return orderNumber
  }
}

/**
 * The same for a lesson, which must not be ordered twice: where the reply is lost, the new order is
 * found among those to pay.
 *
 *     const bookThenPay = useBookThenPay()
 *     const { submit } = useSubmit(async () => {
 *       if (isComplete()) await bookThenPay(lesson, form.value, saveOrder, { type: courseKind.gym })
 *     })
 */
export function useBookThenPay() {
  const { isInSight } = usePage()
  const createThenPay = useCreateThenPay()
  const sendNoted = useNoted(() => noteRecords(ordersToPay, ({ orderNumber }) => orderNumber))

  return <Wish>(
    lesson: Lesson,
    wish: Wish,
    book: (wish: Wish, once: Once<string>) => Promise<string>,
    checkout: Checkout,
    { onTop = false } = {},
  ) =>
    createThenPay(
      wish,
      () =>
        sendNoted(async ({ findNew }) => {
          // An order for another coach may only have arrived late.
          const isIt = ({ coachId }: OrderListItem) => !coachId || coachId === lesson.coachId
          const whatBecame = async () => (await findNew(isIt))?.orderNumber
          return isInSight() ? book(wish, { whatBecame }) : undefined
        }),
      checkout,
      { onTop, lesson },
    )
}
