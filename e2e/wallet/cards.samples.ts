import { cardsOnSale } from '../../sandbox/world/wallet/cardShop.ts'
import { demoUsedCardNo, ownCard } from '../../sandbox/world/wallet/countCards.ts'
import { cardView, productView } from '../../sandbox/world/wallet/cardViews.ts'
import type { Samples } from '../samples.ts'

const onSale = () => productView(cardsOnSale[0])

export default {
  'subPackages/mine/card/cardDetail': () => ({ cardNo: 'CK20260001' }),
  'subPackages/mine/card/use': (user) => cardView(ownCard(user.id, demoUsedCardNo)),
  'subPackages/mine/card/mallDetail': onSale,
  'subPackages/cards/mallDetail': onSale,
} satisfies Samples
