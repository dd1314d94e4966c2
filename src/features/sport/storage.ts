import type { MoveType } from '@/api/sport'
import type { Point } from '@/host/geometry'
import type { MusicChoice } from './musicChoice'
import type { PickedGoal } from './pickedGoal'
import type { PostHandOver } from './record/handOver'

/** The music of each sport, {} for none. */
type StoredMusic = Record<`SportsMusic${MoveType | 0}`, MusicChoice | Record<never, never>>

declare module '@/host/storage' {
  interface Stored extends StoredMusic {
    /** The figure of today that a notification wants the home tab to show. */
    linkmenu: string
    shareAdd: PostHandOver
    /** A workout runs on this phone, as of `at`. It stays only where the app was ended in it. */
    runningWorkout: { isOutdoors: boolean; at: number; place?: Point }
    /** The goal of the next workout, for the sport that was chosen when it was picked. */
    typeTabList: PickedGoal & { moveType: number | '' }
    /** A `PickedGoal` as JSON, on its way to the row of the targets list that stands in the next key. */
    updateGoalTabData: string
    sportclickIndex: number
  }
}
