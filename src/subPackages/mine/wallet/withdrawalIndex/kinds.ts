import type { BalanceTransaction } from '@/api/wallet'
import { push } from '@/host/pages'

export const isIncome = ({ transactionType }: BalanceTransaction) =>
  [48, 105, 106, 128].includes(transactionType)

const details: Partial<Record<number, 'doorDetail' | 'onlineDetail' | 'siteDetail'>> = {
  47: 'siteDetail',
  48: 'doorDetail',
  105: 'onlineDetail',
  106: 'onlineDetail',
}

export function openOrder({ transactionType, orderNo }: BalanceTransaction) {
  const detail = details[transactionType]
  if (detail) void push(`subPackages/order/${detail}`, { orderNumber: orderNo })
}
