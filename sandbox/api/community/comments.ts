import { commentList, commentSave, removeOne } from '../../../src/api/community'
import { answer, page, refuse } from '../../answer'
import { addComment, commentsOf, removeComment, threadsOf } from '../../world/community/comments'
import { postFor } from '../../world/community/posts'
import { commentView } from '../../world/community/views'

answer(commentList, ({ query, user }) => {
  const post = postFor(user.id, query.diaryId)
  const threads = threadsOf(post).map(({ main, replies }) => ({
    ...commentView(user.id, post, main),
    childrenList: replies.map((reply) => commentView(user.id, post, reply)),
    totalNum: replies.length,
  }))
  return { ...page(threads, query), commentSize: commentsOf(post).length }
})

answer(commentSave, ({ body, user }) => {
  if (!user.isRealName) refuse('请先完成实名认证')
  addComment(user.id, body.diaryId, body.content, body.isParent ? body.commentedItemId : undefined)
})

answer(removeOne, ({ body, user }) => removeComment(user.id, body.id))
