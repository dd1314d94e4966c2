import type { OrderKind } from '@/api/order'

/** The page of an order, by its kind. */
export const detailPages = {
  1: 'subPackages/order/doorDetail',
  2: 'subPackages/order/onlineDetail',
  7: 'subPackages/order/siteDetail',
  4: 'subPackages/order/PrivateDetail',
} as const satisfies Record<OrderKind, string>
