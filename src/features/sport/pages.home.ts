import type { SportStatistics } from '@/api/home'

declare module '@/host/pages' {
  interface Queries {
    /** The week of one kind: 1 run, 2 hike, 3 ride, 4 lessons. */
    'subPackages/sport/todayData': { type: number }
  }

  interface Published {
    'pages/index/index': {
      /** Fetches the coupons that the minors prompt held back. */
      receiveCouponMethods: () => unknown
      /** Shows the card that `linkmenu` names. */
      followLink: () => void
      /** The today-data card: the figures that it shows, and how to load them again. */
      readonly todayData: {
        readonly info: Partial<SportStatistics>
        init: () => Promise<void>
      } | null
    }
  }
}
