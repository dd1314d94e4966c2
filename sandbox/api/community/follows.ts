import {
  communityShowFollowersList,
  followerSave,
  isfollowerSave,
} from '../../../src/api/community'
import { followerList, myFansList } from '../../../src/api/mine'
import { answer, page } from '../../answer'
import { fansOf, followedBy, isFollowing, toggleFollow } from '../../world/community/follows'
import { personWith } from '../../world/community/people'
import { followFeed } from '../../world/community/posts'

// The follower is whoever is signed in, whatever `followersId` says.
answer(followerSave, ({ body, user }) => toggleFollow(user.id, body.beFollowersId))
answer(isfollowerSave, ({ query, user }) =>
  isFollowing(user.id, personWith(query.beFollowersId).id),
)

answer(communityShowFollowersList, ({ user }) => {
  const posts = followFeed(user.id)
  const people = followedBy(user.id).map(({ followedId, postsSeenTo }) => {
    const { id, name, avatar, appRole, cityCode, priceCityCode } = personWith(followedId)
    const hasReadAll = Number(
      !posts.some(({ authorId, at }) => authorId === id && at > postsSeenTo),
    )
    const ids = { id, issuedId: id, userId: id }
    return { ...ids, name, avatar, appRole, cityCode, priceCityCode, hasReadAll }
  })
  return { count: people.length, followerList: people }
})

function followRow(userId: string, personId: string) {
  const { name, avatar, motto, appRole, cityCode } = personWith(personId)
  const isFollower = isFollowing(userId, personId)
  return { userId: personId, userName: name, avatar, remarks: motto, appRole, cityCode, isFollower }
}

answer(followerList, ({ query, user }) =>
  page(
    followedBy(user.id).map(({ followedId }) => followRow(user.id, followedId)),
    query,
  ),
)

answer(myFansList, ({ user }) => {
  const fans = fansOf(user.id).map(({ followerId }) => followRow(user.id, followerId))
  return page(fans, { size: fans.length })
})
