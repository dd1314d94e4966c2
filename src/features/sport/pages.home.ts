import type { SportStatistics } from '@/api/home'
import type { TodayInSport } from '@/api/sport'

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
        /** A sport's daily distance was saved. */
        takeTarget: (km: number) => void
      } | null
    }
    'subPackages/sport/index': {
      /** Today's figures, with the steps that the user means to take. Undefined until they arrive. */
      today: TodayInSport | undefined
    }
  }
}
