import { refuse } from '../../answer'
import { issueBill } from '../pay/payments'
import { newId, now } from '../state'
import { sellInAppStore } from './appStore'
import { addPurchase } from './coins'
import { toFen } from './money'

const prices = [6, 18, 30, 68, 98, 198, 328, 648, 998]

const packagesAt = (coinsPerYuan: number, firstId: bigint) =>
  prices.map((yuan, index) => ({
    id: String(firstId + BigInt(index)),
    yuan,
    coins: yuan * coinsPerYuan,
  }))

export const androidPackages = packagesAt(10, 1_871_500_000_000_000_101n)

/** The store keeps its share, so the same money buys fewer coins. */
export const iosPackages = packagesAt(7, 1_871_500_000_000_000_201n).map((pack) => ({
  ...pack,
  productId: `sorvek.coins.${pack.coins}`,
}))

for (const { productId, yuan, coins } of iosPackages) {
  sellInAppStore({
    productId,
    name: `${coins}S币`,
    price: yuan,
    deliver: (userId, number) => addPurchase(userId, { number, coins, fen: toFen(yuan) }),
  })
}

/** Answers the number of the bill. The app says what it showed, and that must still be the offer. */
export function orderCoins(userId: string, shown: { id: string; yuan: number; coins: number }) {
  const { yuan, coins } =
    androidPackages.find(({ id }) => id === shown.id) ?? refuse('充值套餐不存在')
  if (shown.yuan !== yuan || shown.coins !== coins) refuse('充值金额有误，请刷新后重试')
  const number = newId()
  issueBill({
    number,
    userId,
    subject: `充值${coins}S币`,
    amount: yuan,
    payUntil: now() + 15 * 60_000,
    obstacle: () => undefined,
    onPaid: () => addPurchase(userId, { number, coins, fen: toFen(yuan) }),
  })
  return number
}
