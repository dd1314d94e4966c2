import {
  commentList,
  commentSave,
  removeOne,
  type NewComment,
  type PostComment,
} from '@/api/community'
import type { PageQuery } from '@/api/model'
import { findRecord } from '@/common/records'
import { useNoted } from '@/composables/useNoted'
import { answered } from '@/host/failure'
import { isMe } from '../openPerson'

const threadsOf = (diaryId: string) => (page: PageQuery) =>
  commentList({ params: { ...page, diaryId } })

const threadIn = (diaryId: string, mainCommentId: string) =>
  findRecord(threadsOf(diaryId), ({ id }) => id === mainCommentId)

/** A post, or a thread of its comments. */
export interface CommentPlace {
  diaryId: string
  mainCommentId?: string
}

/** What stands in a place, the latest first. */
async function latestIn({ diaryId, mainCommentId }: CommentPlace): Promise<PostComment[]> {
  if (mainCommentId)
    return (await threadIn(diaryId, mainCommentId))?.childrenList.toReversed() ?? []
  return answered(await threadsOf(diaryId)({ current: 1, size: 20 })).records
}

/** `known`: what stood in its place until then, by the ids: the same words may have been among it. */
export const sendComment = (comment: NewComment, known: ReadonlySet<string>) =>
  commentSave(comment, {
    async whatBecame() {
      for (const { id, userId, content } of await latestIn(comment)) {
        if (known.has(id)) return false
        if (isMe(userId) && content.trim() === comment.content.trim()) return true
      }
      return false
    },
  })

/** For a page that doesn't show what stands there, and asks for it once the field is open. */
export function useSendComment(place: () => CommentPlace | false | undefined) {
  const sendNoted = useNoted(async (at: CommentPlace) => {
    const latest = await latestIn(at)
    return new Set(latest.map(({ id }) => id))
  }, place)
  return (comment: NewComment) => sendNoted((known) => sendComment(comment, known))
}

/** Deletes a comment on a post, with its replies when it began a thread. */
export async function removeComment(diaryId: string, { id, mainCommentId }: PostComment) {
  const whatBecame = async () => {
    const thread = await threadIn(diaryId, mainCommentId)
    return !thread || (thread.id !== id && thread.childrenList.every((reply) => reply.id !== id))
  }
  await removeOne({ id }, { whatBecame })
}
