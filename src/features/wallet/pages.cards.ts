import type { CountCard, CountCardProduct } from '@/api/countCard'

interface ShopQuery {
  /** Only the cards for the course with this id. */
  courseType?: string
  isbuy?: 1
}

declare module '@/host/pages' {
  interface Queries {
    'subPackages/mine/card/cardDetail': { cardNo: string }
    'subPackages/mine/card/use': CountCard
    'subPackages/mine/card/mall': ShopQuery
    'subPackages/mine/card/mallDetail': CountCardProduct
    /** The card that the order below has applied. */
    'subPackages/cards/list': { measuredCardNo?: string }
    'subPackages/cards/mall': ShopQuery
    'subPackages/cards/mallDetail': CountCardProduct
  }
}
