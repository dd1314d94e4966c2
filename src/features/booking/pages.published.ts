import type { BlockedCoach } from '@/api/booking'
import type { AddressPick } from '@/features/account/addressPick'

declare module '@/host/pages' {
  interface Published {
    'subPackages/order/orders/door': AddressPick
    /** Who must not get the order. */
    'subPackages/order/orders/field': { coachList: BlockedCoach[] }
  }
}
