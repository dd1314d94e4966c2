import type { MessageUnreadCounts } from '../../../src/api/message'
import { seeded } from '../state'

const nothingNew: MessageUnreadCounts = {
  totalFavorCount: 0,
  totalCommentCount: 0,
  totalFansCount: 0,
}

const unread = seeded(() => new Map<string, MessageUnreadCounts>())

/** Likes, comments and fans that the user hasn't looked at. */
export const unreadOf = (userId: string) => unread().get(userId) ?? nothingNew

export function setUnread(userId: string, counts: Partial<MessageUnreadCounts>) {
  unread().set(userId, { ...unreadOf(userId), ...counts })
}
