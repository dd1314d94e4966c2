import { randomUUID } from 'node:crypto'
import { refuse } from '../../answer'
import { newId, seeded } from '../state'

interface Product {
  productId: string
  name: string
  /** In yuan. */
  price: number
  /** Gives the buyer what was paid for. It runs once for each purchase. */
  deliver: (userId: string, transactionId: string) => void
}

interface Sale {
  product: Product
  transactionId: string
  deliveredTo?: string
}

const products = new Map<string, Product>()
/** By their receipts. */
const sales = seeded(() => new Map<string, Sale>())

export const sellInAppStore = (product: Product) => void products.set(product.productId, product)

export const storeProduct = (productId: string) =>
  products.get(productId) ?? refuse('App Store 中没有该商品')

/** The store's side: the user has paid. */
export function buyInStore(productId: string) {
  const product = storeProduct(productId)
  const transactionId = newId()
  const receipt = btoa(JSON.stringify({ productId, transactionId, seal: randomUUID() }))
  sales().set(receipt, { product, transactionId })
  return { receipt, transactionId }
}

/** The backend's side. A repeated receipt is accepted, since the first reply may have been lost. */
export function redeem(userId: string, receipt: string, transactionId: string) {
  const sale = sales().get(receipt)
  if (sale?.transactionId !== transactionId) refuse('支付凭证无效')
  if (sale.deliveredTo === userId) return
  if (sale.deliveredTo) refuse('支付凭证已被使用')
  sale.product.deliver(userId, transactionId)
  sale.deliveredTo = userId
}
