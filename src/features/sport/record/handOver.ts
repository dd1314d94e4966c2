import type { SportRecordDetail } from '@/api/sport'

/** What the summary leaves for the page that posts its workout. */
export interface PostHandOver extends Pick<
  SportRecordDetail,
  'sportDistance' | 'sportSpeed' | 'kcal'
> {
  recordId: string
  /** The stored picture of the map. Empty without one. */
  cityImg: string
}
