import type { CityChoice } from './search/useCoachCity'

declare module '@/host/storage' {
  interface Stored {
    /** The city that lessons are booked in. */
    cityCode: string
    /** The city in which the phone was last located. */
    cityCodecoach: string
    cityObj: CityChoice
    /** The city was just chosen from the list: the search takes it instead of locating. */
    isTapCity: boolean
    /** Where the phone was last located. */
    latitude: number
    longitude: number
  }
}
