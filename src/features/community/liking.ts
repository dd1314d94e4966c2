import { likeInsert } from '@/api/community'
import type { Flag } from '@/api/model'
import { emitAppEvent, onAppEvent } from '@/common/events'
import { countWith, markOf, setMark } from '@/composables/marks'

interface Likable {
  id: string
  isLike: boolean | Flag
  likeNum?: number
}

const aboutOf = ({ id }: Likable, category: 0 | 1) => `like ${category} ${id}`

/** The heart of a comment (0) or a post (1), and how many have given theirs. */
export const likeOf = (liked: Likable, category: 0 | 1) =>
  markOf(aboutOf(liked, category), Boolean(liked.isLike), liked.likeNum)

/** Likes a comment (0) or a post (1), or takes that back. Answers whether the backend accepted. */
export const getlikeInsert = (liked: Likable, category: 0 | 1) =>
  setMark(aboutOf(liked, category), !likeOf(liked, category).isOn, async (likes) => {
    await likeInsert({ params: { category, type: likes ? 1 : 2, diaryId: liked.id } })
    emitAppEvent('like:changed', category, liked.id, likes)
  })

/** Keeps loaded comments (0) or posts (1) true to what the user likes anywhere in the app. */
export const useLikeMarks = (category: 0 | 1, update: (mark: (liked: Likable) => void) => void) =>
  onAppEvent('like:changed', (kind, id, likes) =>
    update((liked) => {
      if (kind !== category || liked.id !== id) return
      liked.likeNum = countWith(liked.likeNum ?? 0, Boolean(liked.isLike), likes)
      liked.isLike = likes
    }),
  )
