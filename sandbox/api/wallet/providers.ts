import { answer } from '../../answer'
import { authorize } from '../../world/wallet/alipay'
import { buyInStore, storeProduct } from '../../world/wallet/appStore'
import { ofWallets } from '../pay/checkout'

/** What the phone itself asks of the App Store and of Alipay. No type guards these calls. */
const open = { open: true }

answer(
  ofWallets<object[], { ids?: string }>('GET', 'apple/products'),
  ({ query: { ids = '' } }) =>
    ids
      .split(',')
      .map(storeProduct)
      .map(({ productId, name, price }) => ({ productId, name, price: price.toFixed(2) })),
  open,
)

answer(
  ofWallets<object, { productId: string }>('POST', 'apple/buy'),
  ({ body }) => {
    const { receipt, transactionId } = buyInStore(body.productId)
    return { transactionReceipt: receipt, transactionIdentifier: transactionId }
  },
  open,
)

answer(
  ofWallets<string, { appId: string; nickName?: unknown }>('POST', 'alipay/authorize'),
  ({ body: { appId, nickName } }) => authorize(appId, typeof nickName === 'string' ? nickName : ''),
  open,
)
