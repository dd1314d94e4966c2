import { getList } from '@/api/order'
import { findRecord } from '@/common/records'

/** Where every order stands among the user's, by how far it has come. */
const tabs = { inClass: 3, finished: 4, cancelled: 5 }

/** Whether an order has come so far: it tells what became of a call without a reply. */
export const standsIn = async (tab: keyof typeof tabs, orderNumber: string) =>
  !!(await findRecord(
    (page) => getList({ params: { ...page, status: tabs[tab] } }),
    (order) => order.orderNumber === orderNumber,
  ))
