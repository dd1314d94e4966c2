/** How mood notes, likes and visits are worded. Times are the backend's "yyyy-mm-dd hh:MM:ss". */
import type { DriftHomeInfo, DriftVisitor } from '@/api/driftNotes'
import { shortened } from '@/common/shortened'

export const dateLabel = (time: string) => `${time.slice(5, 7)}月${time.slice(8, 10)}日`

export const timeLabel = (time: string) => time.slice(11, 16)

export const profileLine = (info: Pick<DriftHomeInfo, 'age' | 'starSign' | 'city'>) =>
  [info.age, info.starSign, info.city].filter(Boolean).join('/')

export function visitText({ count1, count2 }: Pick<DriftVisitor, 'count1' | 'count2'>) {
  const counts = [count1 > 0 && `${count1}次动态`, count2 > 0 && `${count2}次消息`]
  return `查看了你${counts.filter(Boolean).join('，')}`
}

/** Of ms. */
export const voiceLength = (duration = 0) =>
  `00:${String(Math.floor(duration / 1000)).padStart(2, '0')}`

const longest = 88

/** The beginning of a long text; undefined for one that is shown whole. */
export function folded(content: string) {
  const text = shortened(content, longest)
  return text === content ? undefined : text
}
