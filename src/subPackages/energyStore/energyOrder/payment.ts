/**
 * An exchange is paid once. While nobody knows how a payment ended, its order outlives the page, the
 * app and the login: whoever tries the same again pays for that one.
 */
import { ensurePayApi, getOrderDetailApi } from '@/api/energyStore'
import { userId } from '@/common/profile'
import { answered, isFinalRefusal } from '@/host/failure'
import { getStored, removeStored, setStored, type Stored } from '@/host/storage'

type Placed = Omit<Stored['exchangeToPay'], 'userId'>

function lastPlaced(): Placed | undefined {
  const last = getStored('exchangeToPay')
  return last && last.userId === userId() ? last : undefined
}

/** The user has read how it ended. */
export function forget(orderNo: string) {
  if (lastPlaced()?.orderNo === orderNo) removeStored('exchangeToPay')
}

/** The order's states from its payment on. */
const paid = ['待发货', '待收货', '已完成']

async function paymentOf(orderNo: string) {
  const order = await getOrderDetailApi({ params: { orderNo } }).then(answered)
  return paid.includes(order.orderStatusDesc) && { successPay: true, payIntegral: order.totalPrice }
}

/** The order that the same wish has already made. */
export function placedFor(wish: string) {
  const last = lastPlaced()
  return last?.wish === wish ? last : undefined
}

export async function pay({ orderNo, wish }: Placed) {
  setStored('exchangeToPay', { userId: userId(), orderNo, wish })
  try {
    return await ensurePayApi({ orderNo }, { whatBecame: () => paymentOf(orderNo) })
  } catch (error) {
    if (isFinalRefusal(error)) forget(orderNo)
    throw error
  }
}

/** The last exchange, where it was paid for and the user hasn't heard of it. */
export async function paidUnheard() {
  const orderNo = lastPlaced()?.orderNo
  if (!orderNo) return undefined
  try {
    return (await paymentOf(orderNo)) ? orderNo : undefined
  } catch (error) {
    if (!isFinalRefusal(error)) throw error
    // There is no such order any more.
    forget(orderNo)
    return undefined
  }
}
