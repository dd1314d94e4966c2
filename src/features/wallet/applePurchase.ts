import { applePay } from '@/api/wallet'
import { storedUser, userId } from '@/common/profile'
import {
  finishPurchase,
  paymentChannels,
  unfinishedPurchases,
  type StorePurchase,
} from '@/host/appStore'
import { ignoreFailure, onFailure, type Failure } from '@/host/failure'
import { onShow, topPage } from '@/host/pages'

/** The app and its page come into sight together: both wait for the same call. */
const onTheirWay = new Map<string, Promise<boolean>>()

/** Answers whether the backend took it. Until then the store keeps it. */
function handIn(purchase: StorePurchase) {
  const { transactionReceipt: receipt, transactionIdentifier: transactionId } = purchase
  const sending =
    onTheirWay.get(transactionId) ??
    applePay({ receipt, transactionId })
      .then(() => {
        finishPurchase(purchase)
        return true
      })
      .catch((error) => ignoreFailure(error) ?? false)
      .finally(() => onTheirWay.delete(transactionId))
  onTheirWay.set(transactionId, sending)
  return sending
}

/** Hands in what the user has paid for and not yet got. Answers whether anything was accepted. */
export async function handInPurchases() {
  const accepted = await Promise.all(unfinishedPurchases(userId()).map(handIn))
  return accepted.includes(true)
}

const log = (step: string) => (failure?: Failure) => void console.info(step + failure?.message)

/**
 * Buys a product in the App Store and runs `refresh` once the backend has accepted it. Send it
 * through `useSubmit`. It never rejects: the store speaks for itself.
 */
export async function applePurchase(
  productIds: string[],
  productId: string,
  refresh: () => unknown,
) {
  const page = topPage()
  const buyer = { username: storedUser().name ?? '', userId: userId() }
  const channels = await paymentChannels().catch(onFailure(log('获取iap支付通道失败：')))
  const store = channels?.find(({ id }) => id === 'appleiap')
  const isPrepared = await store?.prepare(productIds).then(() => true, ignoreFailure)
  // Whoever has left the page meanwhile is not asked to pay.
  if (!store || !isPrepared || page !== topPage()) return
  const purchase = await store
    .requestPayment({ productid: productId, optimize: true, ...buyer })
    .catch(onFailure(log('iap支付失败：')))
  if (purchase && buyer.userId === userId() && (await handIn(purchase))) await refresh()
}

/** `applePurchase` for a page, which also hands in at every show what an earlier try left over. */
export function useApplePurchase(refresh: () => unknown) {
  onShow(async () => {
    if (await handInPurchases()) await refresh()
  })
  return (productIds: string[], productId: string) => applePurchase(productIds, productId, refresh)
}
