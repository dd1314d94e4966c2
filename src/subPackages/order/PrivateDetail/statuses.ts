import type { PackageOrderDetail } from '@/api/order'
import type { StatusTable } from '@/features/orders/detail/statuses'

export const PackageOrderStatus: StatusTable<PackageOrderDetail> = {
  0: { banner: 'clock', phase: 'pay' },
  1: { banner: 'booked' },
  2: { banner: 'closed' },
  // Refunds
  8: { banner: 'done' },
}
