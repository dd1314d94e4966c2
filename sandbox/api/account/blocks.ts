import { blockDel, blocklist } from '../../../src/api/mineSettings'
import { blockList, unblockUser } from '../../../src/api/pairLink'
import { answer, page } from '../../answer'
import { blockedBy, unblock } from '../../world/account/blocks'

answer(blockList, ({ query, user }) =>
  page(
    blockedBy(user.id, 'chat').map(({ id, name, avatar }) => ({
      userId: id,
      userName: name,
      userAvatar: avatar,
    })),
    query,
  ),
)
answer(unblockUser, ({ user, body }) => unblock(user.id, 'chat', body.uid))

answer(blocklist, ({ query, user }) =>
  page(
    blockedBy(user.id, 'posts').map(({ id, name, avatar }) => ({ blockUser: id, name, avatar })),
    query,
  ),
)
answer(blockDel, ({ user, body }) => unblock(user.id, 'posts', body.blockUser))
