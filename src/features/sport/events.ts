import type { MusicChoice } from './musicChoice'

declare module '@/common/events' {
  interface AppEvents {
    /** Music was chosen for a workout or a course. */
    addMUseic: [choice: { data: MusicChoice }]
    /** Finishing a tracked workout failed. */
    delMove: [failure: { data: 0 }]
  }
}
