import type { DiaryPost } from '@/api/community'
import { shortened } from '@/common/shortened'

export interface VideoFeedItem extends DiaryPost {
  /** The video's address. */
  path: string
  /** "stop": left behind by a swipe. "continue": resumed by a tap. */
  state: 'pause' | 'play' | 'stop' | 'continue'
  /** Muted. */
  isplay: boolean
  /** It plays, and its poster is gone. */
  playIng: boolean
  /** The pause icon is shown. */
  isShow: boolean
  /** Author and text are shown. */
  isShowWord: boolean
  /** The text is shown whole. */
  showMore: boolean
  /** It is to play unheard for a moment, so that it starts at once when its turn comes. In ms. */
  warmUp?: { after: number; lasts: number }
}

export const feedItem = (post: DiaryPost & { path?: string }): VideoFeedItem => ({
  ...post,
  path: post.path ?? post.list[0] ?? '',
  state: 'pause',
  isplay: false,
  playIng: false,
  isShow: false,
  isShowWord: true,
  showMore: false,
})

export const isRunning = ({ state }: VideoFeedItem) => state === 'play' || state === 'continue'

/** The storage's snapshot of the video at a millisecond. */
export const stillOf = ({ path }: VideoFeedItem, at = 480) =>
  `${path}?x-oss-process=video/snapshot,t_${at},f_jpg`

/** "02:05" */
export const timeLabel = (seconds: number) =>
  [seconds / 60, seconds % 60].map((part) => String(Math.floor(part)).padStart(2, '0')).join(':')

const longest = 48

/** The text as it stands until it is unfolded; undefined where it fits. */
export function folded(content: string) {
  const text = shortened(content, longest)
  return text === content ? undefined : text
}
