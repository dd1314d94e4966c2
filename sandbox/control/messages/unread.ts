import type { MessageUnreadCounts } from '../../../src/api/message'
import { userWith } from '../../world/account/accounts'
import { setUnread } from '../../world/messages/unread'

/** Others liked, commented and followed. */
export const unread = (counts: Partial<MessageUnreadCounts>, phone?: string) =>
  setUnread(userWith(phone).id, counts)
