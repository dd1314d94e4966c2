import { billOf, payInWallet, toWallet } from '../../sandbox/world/pay/payments.ts'
import { cardsOnSale, orderCard } from '../../sandbox/world/wallet/cardShop.ts'
import { cardsOf, fenFor } from '../../sandbox/world/wallet/countCards.ts'
import { cardView, productView } from '../../sandbox/world/wallet/cardViews.ts'
import type { Samples } from '../samples.ts'

const onSale = () => productView(cardsOnSale[0])

function cardOf(userId: string) {
  if (!cardsOf(userId).length) {
    const number = orderCard(userId, cardsOnSale[0].id, fenFor(cardsOnSale[0]) / 100)
    payInWallet(toWallet(billOf(userId, number), 'alipay'))
  }
  const cards = cardsOf(userId)
  return cards.find(({ left, lessons }) => left < lessons) ?? cards[0]
}

export default {
  'subPackages/mine/card/cardDetail': (user) => ({ cardNo: cardOf(user.id).cardNo }),
  'subPackages/mine/card/use': (user) => cardView(cardOf(user.id)),
  'subPackages/mine/card/mallDetail': onSale,
  'subPackages/cards/mallDetail': onSale,
} satisfies Samples
