import { addControls, device, leavesPhone } from './device'
import { Failure } from './failure'
import { parseJson } from './json'
import { toast } from './overlays'
import { visitScreen } from './pageOverlay'
import { keepText, keptText } from './storage'
import { isIos } from './system'
import { askProvider } from './wallet/service'

/** Apple's in-app purchase. No browser has it, so it is a stand-in on both phones. */
export interface StoreProduct {
  productId: string
  name: string
  /** In yuan. */
  price: string
}

export interface StorePurchase {
  transactionIdentifier: string
  /** What the backend has checked by the store. It names the product. */
  transactionReceipt: string
}

export interface StoreOrder {
  productid: string
  username: string
  /** The store keeps the purchase until the app has finished it. */
  optimize: true
  /** For whom it keeps it: unlike a name, an id is nobody else's and never changes. */
  userId: string
}

export type SheetAnswer = 'pay' | 'cancel' | 'fail'

declare module './device' {
  interface Device {
    /** What purchases come to: the user is asked, it goes as said, or there is no store. */
    appStore: 'ask' | SheetAnswer | 'missing'
  }
}

addControls({ appStore: 'ask' })

/** Outside the app's storage: it outlasts a sign-out and an emptied cache. */
const keptKey = 'appStore'
type Kept = StorePurchase & Pick<StoreOrder, 'userId'>

function kept() {
  const purchases = parseJson(keptText(keptKey) ?? '')
  return Array.isArray(purchases) ? (purchases as Kept[]) : []
}
const keep = (purchases: Kept[]) => keepText(keptKey, JSON.stringify(purchases))

/** What a user has paid for and the app hasn't finished. */
export const unfinishedPurchases = (userId: string): StorePurchase[] =>
  kept().filter((purchase) => purchase.userId === userId)

/** The user has got what was paid for: the store may forget it. */
export const finishPurchase = ({ transactionIdentifier }: StorePurchase) =>
  keep(kept().filter((other) => other.transactionIdentifier !== transactionIdentifier))

let prepared: StoreProduct[] = []

const appleiap = {
  id: 'appleiap',

  /** Only what was prepared can be bought. */
  async prepare(productIds: string[]) {
    prepared = await askProvider('GET', 'apple/products', { ids: productIds.join(',') })
  },

  /** Answers nothing when the user gives up. */
  async requestPayment({ productid, userId }: StoreOrder) {
    const product = prepared.find(({ productId }) => productId === productid)
    if (!product) throw new Failure('unavailable', 'requestPayment:fail unknown product')
    const answer = device.appStore === 'ask' ? await showSheet(product) : device.appStore
    if (answer === 'cancel') return undefined
    if (answer !== 'pay') throw new Failure('unavailable', 'requestPayment:fail declined')
    const buying = askProvider<StorePurchase>('POST', 'apple/buy', { productId: productid })
    // The store tells by itself why it sold nothing.
    const purchase = await buying.catch((failure: Failure) => {
      toast(failure.message)
      throw failure
    })
    keep([...kept(), { ...purchase, userId }])
    leavesPhone('appleiap', `¥${product.price}`)
    return purchase
  },
}

async function showSheet(product: StoreProduct) {
  const { default: sheet } = await import('./appStore/PurchaseSheet.vue')
  return (await visitScreen<SheetAnswer>(sheet, { product })) ?? 'cancel'
}

export async function paymentChannels() {
  if (device.appStore === 'missing') throw new Failure('unavailable', 'getChannels:fail')
  return isIos() ? [appleiap] : []
}
