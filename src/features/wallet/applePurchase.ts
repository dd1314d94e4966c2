import { applePay } from '@/api/wallet'
import { storedUser, userId } from '@/common/profile'
import { keepTrying } from '@/config/keepTrying'
import {
  finishPurchase,
  paymentChannels,
  unfinishedPurchases,
  type StorePurchase,
} from '@/host/appStore'
import { Failure, ignoreFailure, isFinalRefusal, onFailure } from '@/host/failure'
import { nextTry } from '@/host/line'
import { toast } from '@/host/overlays'
import { onShow, usePage } from '@/host/pages'
import { getStored } from '@/host/storage'

/** What became of a receipt. Until it is `taken` the store keeps the purchase. */
type Outcome = 'taken' | 'refused' | 'unanswered'

/**
 * The app and its page come into sight together: both wait for the same call. What was refused is
 * tried again only by the app's next start, as the user has read why.
 */
const handedIn = new Map<string, Promise<Outcome>>()

function handIn(purchase: StorePurchase) {
  const { transactionReceipt: receipt, transactionIdentifier: transactionId } = purchase
  const sending =
    handedIn.get(transactionId) ??
    applePay({ receipt, transactionId }, { custom: { toast: false, catch: true } })
      .then((): Outcome => {
        finishPurchase(purchase)
        return 'taken'
      })
      .catch((error): Outcome => {
        ignoreFailure(error)
        if (isFinalRefusal(error)) {
          toast(error.message)
          return 'refused'
        }
        handedIn.delete(transactionId)
        return 'unanswered'
      })
  handedIn.set(transactionId, sending)
  return sending
}

const handInAll = () => Promise.all(unfinishedPurchases(userId()).map(handIn))

const sayLater = () => toast('已付款，稍后到账')
const sayArrived = () => toast('之前的付款已到账')

/** By login: whoever waits for what was paid for waits for the same tries. */
const tries = new Map<string, Promise<boolean | undefined>>()

/**
 * Hands in what the user has paid for and not yet got, until the backend has answered. Answers
 * whether anything was accepted.
 */
export function handInPurchases() {
  const login = getStored('token')
  let hasArrived = false
  const trying =
    tries.get(login) ??
    keepTrying(async () => {
      const outcomes = await handInAll()
      if (outcomes.includes('taken')) {
        hasArrived = true
        sayArrived()
      }
      if (outcomes.includes('unanswered')) throw new Failure('noAnswer', applePay.path)
      return hasArrived
    })
      .catch(ignoreFailure)
      .finally(() => tries.delete(login))
  tries.set(login, trying)
  return trying
}

const log = (step: string) => (failure?: Failure) => void console.info(step + failure?.message)

/** Ms for which "稍后到账" is read before the next try, unless the line is back before. */
const untilNextTry = 5000

async function catchUp(refresh: () => unknown) {
  if (await handInPurchases()) await refresh()
}

/**
 * Buys products in the App Store for a page, and runs `refresh` once the backend has accepted the
 * payment. At every show it hands in what an earlier try left over. Whoever no longer wants the
 * purchase is not asked to pay.
 */
export function useApplePurchase(refresh: () => unknown, isWanted = usePage().isInSight) {
  onShow(() => catchUp(refresh))

  /**
   * `order` comes before the payment, and ends the purchase where it answers nothing. Send it through
   * `useSubmit`: only `order` rejects, as the store speaks for itself, and the app where there is none.
   */
  return async (
    productIds: string[],
    productId: string,
    order: () => Promise<unknown> = async () => true,
  ) => {
    // Whoever misses what was paid for taps again, and must not pay for it again.
    const earlier = await handInAll()
    if (earlier.includes('taken')) {
      sayArrived()
      return void (await refresh())
    }
    if (earlier.includes('unanswered')) return sayLater()
    if (!isWanted() || !(await order())) return

    const buyer = { username: storedUser().name ?? '', userId: userId() }
    const channels = await paymentChannels().catch(onFailure(log('获取iap支付通道失败：')))
    const store = channels?.find(({ id }) => id === 'appleiap')
    const isPrepared = await store?.prepare(productIds).then(() => true, ignoreFailure)
    if (!isWanted()) return
    if (!store || !isPrepared) return toast('App Store 暂不可用，请稍后重试')
    const purchase = await store
      .requestPayment({ productid: productId, optimize: true, ...buyer })
      .catch(onFailure(log('iap支付失败：')))
    if (!purchase || buyer.userId !== userId()) return
    const outcome = await handIn(purchase)
    if (outcome === 'taken') {
      // The figure alone wouldn't tell where its reply is lost.
      toast('支付成功')
      await refresh()
    }
    if (outcome !== 'unanswered') return
    sayLater()
    void nextTry(untilNextTry).then(() => catchUp(refresh))
  }
}
