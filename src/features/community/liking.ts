import { likeInsert, type DiaryPost } from '@/api/community'
import { emitAppEvent } from '@/common/events'
import { tellFailure } from '@/composables/useSubmit'
import { countTapOnce } from '@/host/doubleTap'

type Likable = Pick<DiaryPost, 'id' | 'isLike' | 'likeNum'>

/** A second tap before the reply would count the same like twice. */
const underWay = new Set<string>()

/**
 * Likes a comment (0) or a post (1), or takes that back. The record changes once the backend has
 * accepted; answers whether it did.
 */
export async function getlikeInsert(liked: Likable, category: 0 | 1) {
  const key = `${category} ${liked.id}`
  if (underWay.has(key)) return false
  underWay.add(key)
  countTapOnce()
  const likes = !liked.isLike
  try {
    await likeInsert({ params: { category, type: likes ? 1 : 2, diaryId: liked.id } })
    // The record may have been read anew meanwhile, with this like in it.
    if (liked.isLike !== likes) liked.likeNum = Math.max(liked.likeNum + (likes ? 1 : -1), 0)
    liked.isLike = likes
    if (category === 1) {
      emitAppEvent('post:changed', { id: liked.id, isLike: likes, likeNum: liked.likeNum })
    }
    return true
  } catch (error) {
    tellFailure(error)
    return false
  } finally {
    underWay.delete(key)
  }
}
