import type { MoodNote, MoodNoteMedium } from '../../../src/api/driftNotes'
import { seenBy } from '../../../src/api/model'
import { refuse } from '../../answer'
import { isStored } from '../../storage'
import { exists } from '../community/people'
import { newId, now, seeded } from '../state'
import { follows } from './connections'
import { mediaOf, type Mood } from './mood'
import { isClipLength, type Note } from './note'
import { earlierMoods } from './seeds/moods'

/** The oldest first. */
const moods = seeded(() => new Map(earlierMoods().map((mood) => [mood.id, mood])))

export const isSeenBy = ({ userId, visibility }: Mood, viewerId: string) =>
  userId === viewerId ||
  visibility === seenBy.everyone ||
  (visibility === seenBy.followers && follows(viewerId, userId))

export const allMoods = () => [...moods().values()]

/** What a viewer may see of somebody's: the pinned ones, then the others, each the latest first. */
export const moodsOf = (userId: string, viewerId: string) =>
  [...moods().values()]
    .filter((mood) => mood.userId === userId && isSeenBy(mood, viewerId))
    .reverse()
    .sort((a, b) => Number(b.isPinned) - Number(a.isPinned))

/** For an id that a call names. What is hidden from the viewer reads as gone. */
export function moodFor(viewerId: string, id: string) {
  const mood = moods().get(id)
  return mood && exists(mood.userId) && isSeenBy(mood, viewerId) ? mood : refuse('该动态已不存在')
}

export function ownMood(userId: string, id: string) {
  const mood = moodFor(userId, id)
  return mood.userId === userId ? mood : refuse('只能操作自己的动态')
}

type Draft = Pick<MoodNote, 'content' | 'medium' | 'visibility'>

function keep(userId: string, draft: Draft) {
  const mood: Mood = { ...draft, id: newId(), userId, at: now(), isPinned: false, likes: new Map() }
  moods().set(mood.id, mood)
  return mood
}

function checked({ url, mediaType, duration = 0 }: MoodNoteMedium): MoodNoteMedium {
  if (!isStored(url)) refuse('附件无效，请重新上传')
  if (Number(mediaType) !== 2) return { url, mediaType }
  return isClipLength(duration) ? { url, mediaType, duration } : refuse('语音时长无效')
}

export function publishMood(userId: string, { content, medium, visibility }: Draft) {
  if (!content.trim() && !medium.length) refuse('请输入文字、图片、视频或语音')
  if ([...content].length > 2000) refuse('最多输入2000个字')
  if (medium.length > 9) refuse('最多添加9个图片或视频')
  return keep(userId, { content: content.trim(), medium: medium.map(checked), visibility })
}

/** A note that was thrown stands on its writer's home too. */
export const showOnHome = (note: Note) =>
  keep(note.userId, {
    content: note.txtMsg ?? '',
    medium: mediaOf(note),
    visibility: seenBy.everyone,
  })

export const removeMood = (userId: string, id: string) =>
  void moods().delete(ownMood(userId, id).id)

export function toggleLike(userId: string, id: string) {
  const { likes } = moodFor(userId, id)
  if (!likes.delete(userId)) likes.set(userId, now())
}

export const likesOf = (mood: Mood) =>
  [...mood.likes].filter(([userId]) => exists(userId)).map(([userId, at]) => ({ mood, userId, at }))

/** The latest first. */
export const likesReceivedBy = (userId: string) =>
  moodsOf(userId, userId)
    .flatMap(likesOf)
    .sort((a, b) => b.at - a.at)
