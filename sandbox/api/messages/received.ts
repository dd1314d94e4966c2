import { postCategory } from '../../../src/api/community'
import {
  commentList,
  commentRead,
  countTitleUnReadCnt,
  fansRead,
  userMessageList,
  userMessageRead,
  userMessageReadAll,
  userMessageReadbatch,
  type NoticeCategoryItem,
  type SocialNotice,
  type SocialNoticeContent,
} from '../../../src/api/message'
import { answer, page } from '../../answer'
import { commentsReceivedBy, isReply } from '../../world/community/comments'
import { allWhoFollowed, fansOf, followState } from '../../world/community/follows'
import { isLikedBy, likesReceivedBy } from '../../world/community/likes'
import { personWith } from '../../world/community/people'
import { pictureOf } from '../../world/community/posts'
import { categories } from '../../world/messages/noticeKinds'
import { noticesOf } from '../../world/messages/notices'
import {
  commentsFor,
  countUnread,
  everythingFor,
  markRead,
  unreadOf,
} from '../../world/messages/unread'
import { now, timeText } from '../../world/state'

/** What the message tab counts, the lists behind its counts, and the ways to read them. */

const overviewFor = (userId: string) =>
  Object.entries(categories).flatMap(([key, look]): NoticeCategoryItem[] => {
    const category = Number(key)
    const notices = noticesOf(userId, category)
    if (!notices.length) return []
    const [{ id, text: shortContent, at }] = notices
    const unReadCount = countUnread(notices)
    return [{ ...look, id, category, shortContent, createTime: timeText(at), unReadCount }]
  })

function socialNotice(
  userId: string,
  fromId: string,
  { id, at, read }: { id: string; at: number; read: boolean },
  about: Omit<SocialNoticeContent, 'user'>,
): SocialNotice {
  const { name: nikeName, avatar, appRole, coachPhone } = personWith(fromId)
  const user = { id: fromId, nikeName, avatar, coachPhone, isFollower: followState(userId, fromId) }
  const content = JSON.stringify({ user, ...about } satisfies SocialNoticeContent)
  return { id, createTime: timeText(at), isRead: read, appRole, content }
}

const likesFor = (userId: string) =>
  likesReceivedBy(userId).map(({ like, post }) =>
    socialNotice(userId, like.userId, like, {
      content: {
        text: post.category === postCategory.video ? '赞了你的视频' : '赞了你的动态',
        content: { imgUrl: pictureOf(post) },
      },
      dynamicCategory: post.category,
      serviceTag: post.id,
    }),
  )

const fansFor = (userId: string) =>
  allWhoFollowed(userId).map((follow) =>
    socialNotice(userId, follow.followerId, follow, { content: { text: '关注了你' } }),
  )

const lists: Record<string, (userId: string) => (NoticeCategoryItem | SocialNotice)[]> = {
  1000: overviewFor,
  3000: likesFor,
  5000: fansFor,
}
answer(userMessageList, ({ query, user }) => page(lists[query.category](user.id), query))

answer(commentList, ({ query, user }) => {
  const received = commentsReceivedBy(user.id).map(({ comment, post }) => {
    const { name, avatar, appRole } = personWith(comment.userId)
    return {
      id: comment.id,
      diaryId: post.id,
      category: post.category,
      mainCommentId: comment.mainId,
      isParent: Number(isReply(comment)),
      userId: comment.userId,
      userName: name,
      userAvatar: avatar,
      appRole,
      content: comment.content,
      commentDate: timeText(comment.at),
      imgPreview: pictureOf(post),
      isLike: isLikedBy(user.id, comment) ? (1 as const) : (0 as const),
    }
  })
  // `limitTime` is the phone's, and knows nothing of how far the world's clock was moved on.
  const until = timeText(new Date(query.limitTime).getTime() - Date.now() + now())
  return page(
    received.filter(({ commentDate }) => commentDate <= until),
    query,
  )
})

answer(countTitleUnReadCnt, ({ user }) => unreadOf(user.id))

answer(userMessageReadbatch, ({ body, user }) =>
  markRead(noticesOf(user.id, Number(body.category))),
)
// The pages of posts send the id of a like or of a comment; one that is gone is no fault.
answer(userMessageRead, ({ body, user }) =>
  markRead(everythingFor(user.id).filter(({ id }) => id === body.id)),
)
answer(userMessageReadAll, ({ user }) => markRead(everythingFor(user.id)))
answer(fansRead, ({ user }) => markRead(fansOf(user.id)))
answer(commentRead, ({ user }) => markRead(commentsFor(user.id)))
