import { orderKind, type OrderKind } from '@/api/order'

/** The page of an order, by its kind. */
export const detailPages = {
  [orderKind.door]: 'subPackages/order/doorDetail',
  [orderKind.online]: 'subPackages/order/onlineDetail',
  [orderKind.gym]: 'subPackages/order/siteDetail',
  [orderKind.package]: 'subPackages/order/PrivateDetail',
} as const satisfies Record<OrderKind, string>
