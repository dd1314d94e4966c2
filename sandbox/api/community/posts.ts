import {
  diaryDetail,
  diaryList,
  diaryPin,
  diaryRemove,
  diarySquareList,
  diaryVisibility,
  likeInsert,
  queryByDiaryId,
} from '../../../src/api/community'
import { answer } from '../../answer'
import { commentFor } from '../../world/community/comments'
import { likesOf, setLiked } from '../../world/community/likes'
import { personWith } from '../../world/community/people'
import {
  cityFeed,
  followFeed,
  ownPost,
  postFor,
  postsOf,
  removePost,
  squareFeed,
} from '../../world/community/posts'
import { postPage, postView } from '../../world/community/views'

const feeds: Record<string, typeof cityFeed> = { 1: followFeed, 2: cityFeed }

answer(diarySquareList, ({ query, user }) =>
  postPage(user.id, (feeds[query.type] ?? squareFeed)(user.id, query.cityCode), query),
)
answer(diaryList, ({ query, user }) => postPage(user.id, postsOf(query.issuedId, user.id), query))
answer(diaryDetail, ({ query, user }) => postView(user.id, postFor(user.id, query.id)))

answer(diaryRemove, ({ body, user }) => removePost(user.id, body.id))
answer(diaryPin, ({ body, user }) => {
  const post = ownPost(user.id, body.id)
  post.pinned = !post.pinned
})
answer(diaryVisibility, ({ body, user }) => {
  ownPost(user.id, body.id).visibility = body.visibility
})

answer(likeInsert, ({ query: { category, type, diaryId }, user }) => {
  const liked = category === '1' ? postFor(user.id, diaryId) : commentFor(user.id, diaryId).comment
  setLiked(user.id, liked, type === '1')
})
answer(queryByDiaryId, ({ query, user }) =>
  likesOf(postFor(user.id, query.diaryId)).map(({ userId }) => ({
    avatar: personWith(userId).avatar,
  })),
)
