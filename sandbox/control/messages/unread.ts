import type { MessageUnreadCounts } from '../../../src/api/message'
import { userWith } from '../../world/account/accounts'
import { setUnread } from '../../world/messages/unread'
import { button } from '../../controls'

/** Others liked, commented and followed. */
export const unread = (counts: Partial<MessageUnreadCounts>, phone?: string) =>
  setUnread(userWith(phone).id, counts)

export const controls = [
  button('有人点赞关注', ({ user }) =>
    unread({ totalFavorCount: 2, totalFansCount: 3 }, user.phone),
  ),
]
