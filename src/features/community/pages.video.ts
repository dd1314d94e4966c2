import type { DiaryPost } from '@/api/community'

declare module '@/host/pages' {
  interface Queries {
    /**
     * Videos, one a screen, from the post `id` on. `source`: none the square, 1 the user's own, 2
     * those of `personId`, 3 the stored `videolist`. `msgId`: the notice that led here.
     */
    'subPackages/community/videoLook': {
      id: string
      type: number
      current?: number
      source?: 1 | 2 | 3
      personId?: string
      msgId?: string
    }
  }
}

declare module '@/host/storage' {
  interface Stored {
    /** The posts that the video feed is to show. */
    videolist: DiaryPost[]
    /** The post that was deleted in the video feed: the tab loads its feeds again. */
    videoindex: string
  }
}
