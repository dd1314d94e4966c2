import {
  commentList,
  commentSave,
  removeOne,
  type NewComment,
  type PostComment,
} from '@/api/community'
import type { PageQuery } from '@/api/model'
import { findRecord } from '@/common/records'
import { answered } from '@/host/failure'
import { isMe } from '../openPerson'

const threadsOf = (diaryId: string) => (page: PageQuery) =>
  commentList({ params: { ...page, diaryId } })

const threadIn = (diaryId: string, mainCommentId: string) =>
  findRecord(threadsOf(diaryId), ({ id }) => id === mainCommentId)

/** The user's latest comment with the same words in the same place. */
async function latestLike(comment: NewComment) {
  const isLike = ({ userId, content }: PostComment) =>
    isMe(userId) && content.trim() === comment.content.trim()
  if (comment.isParent) {
    // The latest thread stands first, the latest reply last.
    const thread = await threadIn(comment.diaryId, comment.mainCommentId)
    return thread?.childrenList.findLast(isLike)?.id
  }
  const { records } = answered(await threadsOf(comment.diaryId)({ current: 1, size: 20 }))
  return records.find(isLike)?.id
}

export async function sendComment(comment: NewComment) {
  const before = await latestLike(comment)
  const whatBecame = async () => {
    const latest = await latestLike(comment)
    return latest !== undefined && latest !== before
  }
  await commentSave(comment, { whatBecame })
}

/** Deletes a comment on a post, with its replies when it began a thread. */
export async function removeComment(diaryId: string, { id, mainCommentId }: PostComment) {
  const whatBecame = async () => {
    const thread = await threadIn(diaryId, mainCommentId)
    return !thread || (thread.id !== id && thread.childrenList.every((reply) => reply.id !== id))
  }
  await removeOne({ id }, { whatBecame })
}
