import type { ScaleMeasurement, ScaleOfflineRecord } from '@/common/bluetooth/readings'

declare module '@/host/storage' {
  interface Stored {
    /** The saved readings of the body-fat scale. */
    db_list_data: ScaleMeasurement[]
    /** The last final reading, also when it wasn't saved. */
    db_last_data: Pick<ScaleMeasurement, 'weight' | 'fat_data' | 'UTC'>
    /** Readings out of range that the scale cloud hasn't taken yet. */
    db_off_line_data: ScaleOfflineRecord[]
    /** The login at the scale cloud; the app's own user is `userInfo`. */
    userinfo: { sessionid: string }
  }
}
