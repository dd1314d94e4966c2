import type { GymChoice } from '@/api/gym'

declare module '@/common/events' {
  interface AppEvents {
    /** A gym and a room were chosen for an order. */
    gymInfo: [choice: { data: GymChoice }]
  }
}
