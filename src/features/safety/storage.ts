import type { RecordedLesson } from '@/common/recording'

declare module '@/host/storage' {
  interface Stored {
    /** The microphone may record lessons at home. */
    isVideo: boolean
    /** The lesson that was to be recorded when the backend was last asked. */
    recordedLesson: RecordedLesson
  }
}
