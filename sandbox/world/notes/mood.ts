import type { MoodNoteMedium } from '../../../src/api/driftNotes'
import { type Visibility } from '../../../src/api/model'
import type { Words } from './note'

/** A mood note: what somebody shows on their drift-note home. */
export interface Mood {
  id: string
  userId: string
  content: string
  medium: MoodNoteMedium[]
  visibility: Visibility
  at: number
  isPinned: boolean
  /** Who likes it, and since when. */
  likes: Map<string, number>
}

/** The media as pages get them. */
export const mediaView = ({ id, medium }: Mood) =>
  medium.map((item, place) => ({ ...item, id: `${id}${place}`, noteId: id }))

/** A drift note's picture and voice, as a mood note holds them. */
export function mediaOf({ imgMsg, audioMsg, audioDuration }: Words) {
  const media: MoodNoteMedium[] = []
  if (imgMsg) media.push({ url: imgMsg, mediaType: '0' })
  if (audioMsg) media.push({ url: audioMsg, mediaType: 2, duration: audioDuration })
  return media
}
