import type { MessageUnreadCounts } from '../../../src/api/message'
import { commentsReceivedBy } from '../community/comments'
import { fansOf } from '../community/follows'
import { likesReceivedBy } from '../community/likes'
import { noticesOf } from './notices'

interface Readable {
  id: string
  read: boolean
}

export const likesFor = (userId: string) => likesReceivedBy(userId).map(({ like }) => like)
export const commentsFor = (userId: string) =>
  commentsReceivedBy(userId).map(({ comment }) => comment)

/** All that a user can have read or not. */
export const everythingFor = (userId: string): Readable[] => [
  ...noticesOf(userId),
  ...likesFor(userId),
  ...commentsFor(userId),
  ...fansOf(userId),
]

export const countUnread = (things: Readable[]) => things.filter(({ read }) => !read).length

export function markRead(things: Readable[]) {
  for (const thing of things) thing.read = true
}

/** Likes, comments and fans that the user hasn't looked at. */
export const unreadOf = (userId: string): MessageUnreadCounts => ({
  totalFavorCount: countUnread(likesFor(userId)),
  totalCommentCount: countUnread(commentsFor(userId)),
  totalFansCount: countUnread(fansOf(userId)),
})
