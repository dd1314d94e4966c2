import { applePay } from '@/api/wallet'
import { storedUser, userId } from '@/common/profile'
import {
  finishPurchase,
  paymentChannels,
  unfinishedPurchases,
  type StorePurchase,
} from '@/host/appStore'
import { ignoreFailure, isRefusal, onFailure, type Failure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { onShow, topPage } from '@/host/pages'

/** What became of a receipt. Until it is `taken` the store keeps the purchase. */
type Outcome = 'taken' | 'refused' | 'unanswered'

/** The app and its page come into sight together: both wait for the same call. */
const onTheirWay = new Map<string, Promise<Outcome>>()

function handIn(purchase: StorePurchase) {
  const { transactionReceipt: receipt, transactionIdentifier: transactionId } = purchase
  const sending =
    onTheirWay.get(transactionId) ??
    applePay({ receipt, transactionId })
      .then((): Outcome => {
        finishPurchase(purchase)
        return 'taken'
      })
      .catch((error): Outcome => {
        ignoreFailure(error)
        return isRefusal(error) ? 'refused' : 'unanswered'
      })
      .finally(() => onTheirWay.delete(transactionId))
  onTheirWay.set(transactionId, sending)
  return sending
}

const handInAll = () => Promise.all(unfinishedPurchases(userId()).map(handIn))

/** Hands in what the user has paid for and not yet got. Answers whether anything was accepted. */
export const handInPurchases = async () => (await handInAll()).includes('taken')

const sayLater = () => toast('已付款，稍后到账')

const log = (step: string) => (failure?: Failure) => void console.info(step + failure?.message)

/**
 * Buys a product in the App Store and runs `refresh` once the backend has accepted it. Send it
 * through `useSubmit`. It never rejects: the store speaks for itself, and the app where there is none.
 */
export async function applePurchase(
  productIds: string[],
  productId: string,
  refresh: () => unknown,
) {
  const page = topPage()
  // Whoever misses what was paid for taps again, and must not pay for it again.
  const earlier = await handInAll()
  if (earlier.includes('taken')) {
    toast('之前的付款已到账')
    return void (await refresh())
  }
  if (earlier.includes('unanswered')) return sayLater()

  const buyer = { username: storedUser().name ?? '', userId: userId() }
  const channels = await paymentChannels().catch(onFailure(log('获取iap支付通道失败：')))
  const store = channels?.find(({ id }) => id === 'appleiap')
  const isPrepared = await store?.prepare(productIds).then(() => true, ignoreFailure)
  // Whoever has left the page meanwhile is not asked to pay.
  if (page !== topPage()) return
  if (!store || !isPrepared) return toast('App Store 暂不可用，请稍后重试')
  const purchase = await store
    .requestPayment({ productid: productId, optimize: true, ...buyer })
    .catch(onFailure(log('iap支付失败：')))
  if (!purchase || buyer.userId !== userId()) return
  const outcome = await handIn(purchase)
  if (outcome === 'taken') await refresh()
  if (outcome === 'unanswered') sayLater()
}

/** `applePurchase` for a page, which also hands in at every show what an earlier try left over. */
export function useApplePurchase(refresh: () => unknown) {
  onShow(async () => {
    if (await handInPurchases()) await refresh()
  })
  return (productIds: string[], productId: string) => applePurchase(productIds, productId, refresh)
}
