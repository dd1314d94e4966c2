import * as api from '../../../src/api/pairLink'
import { answer, page, refuse } from '../../answer'
import { isBlocked } from '../../world/account/blocks'
import {
  editProfile,
  othersProfile,
  ownProfile,
  profileOf,
  submitProfile,
} from '../../world/matching/profiles'
import { allowanceOf, candidatesFor, likesBy, likesFor, swipe } from '../../world/matching/swipes'
import { cardOf, entryOf, particularsOf, personOf, timeSince } from '../../world/matching/views'
import { visit, visitsTo } from '../../world/matching/visits'

answer(api.showImg, ({ user }) => ({ status: profileOf(user.id) ? (1 as const) : (0 as const) }))
answer(api.profileSubmit, ({ user, body }) => submitProfile(user.id, body))
answer(api.profileUpd, ({ user, body }) => editProfile(user.id, body))
answer(api.profileOne, ({ user, query: { uid } }) => {
  if (uid === undefined) return personOf(ownProfile(user.id), user.id)
  if (isBlocked(uid, 'chat', user.id)) refuse('暂时无法查看该用户')
  const profile = othersProfile(uid)
  visit(user.id, uid)
  return personOf(profile, user.id)
})

answer(api.pairlinkList, ({ user, query }) => {
  const held = query.uids?.split(',') ?? []
  const batch = candidatesFor(user.id, query.cityCode)
    .filter(({ id }) => !held.includes(id))
    .slice(0, 10)
  return { ...allowanceOf(user), items: batch.map((profile) => cardOf(profile, user.id)) }
})
for (const endpoint of [api.pairlinkLike, api.pairSuperLike]) {
  answer(endpoint, ({ user, body }) => swipe(user, body.uid, body.action === 1))
}

const unread = (news: { read: boolean }[]) => news.filter(({ read }) => !read).length

function opened<News extends { read: boolean }>(news: News[]) {
  for (const one of news) one.read = true
  return news
}

answer(api.pairlinkInfo, ({ user: { id } }) => ({
  ...particularsOf(id, id),
  id,
  likesCount: likesBy(id).length,
  beLikesCount: likesFor(id).length,
  unreadBeLikesCount: unread(likesFor(id)),
  beLookCount: visitsTo(id).length,
  unreadBeLookCount: unread(visitsTo(id)),
}))
answer(api.likeList, ({ user, query }) =>
  page(
    likesBy(user.id).map(({ to }) => ({ ...entryOf(to, user.id), targetId: to })),
    query,
  ),
)
answer(api.beLikeList, ({ user, query }) =>
  page(
    opened(likesFor(user.id)).map(({ from }) => ({ ...entryOf(from, user.id), swiperId: from })),
    query,
  ),
)
answer(api.lookList, ({ user, query }) => {
  const visitors = opened(visitsTo(user.id)).map(({ from, at }) => {
    const { userName, userAvatar, distance } = particularsOf(from, user.id)
    return { lookUid: from, userName, userAvatar, distance, timeDifference: timeSince(at) }
  })
  return page(visitors, query)
})
