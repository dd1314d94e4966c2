import { blockDel, blocklist } from '../../../src/api/mineSettings'
import { blockInclude, blockList, blockUser, unblockUser } from '../../../src/api/pairLink'
import { answer, page, refuse } from '../../answer'
import { block, blockedBy, isBlocked, unblock } from '../../world/account/blocks'
import { personWith } from '../../world/community/people'
import { pairBetween } from '../../world/matching/pairs'
import { unpair } from '../../world/matching/swipes'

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
answer(blockInclude, ({ user, query: { uid } }) =>
  isBlocked(user.id, 'chat', uid) ? { userId: uid } : {},
)
answer(blockUser, ({ user, body }) => {
  if (body.blackUserId === user.id) refuse('不能拉黑自己')
  block(user.id, 'chat', personWith(body.blackUserId))
  const partnership = pairBetween(user.id, body.blackUserId)
  if (partnership) unpair(user.id, partnership)
})
answer(unblockUser, ({ user, body }) => unblock(user.id, 'chat', body.uid))

answer(blocklist, ({ query, user }) =>
  page(
    blockedBy(user.id, 'posts').map(({ id, name, avatar }) => ({ blockUser: id, name, avatar })),
    query,
  ),
)
answer(blockDel, ({ user, body }) => unblock(user.id, 'posts', body.blockUser))
