import {
  communityShowFollowersList,
  followerSave,
  isfollowerSave,
} from '../../../src/api/community'
import { answer } from '../../answer'
import { followedBy, isFollowing, toggleFollow } from '../../world/community/follows'
import { personWith } from '../../world/community/people'
import { followFeed } from '../../world/community/posts'

// The follower is whoever is signed in, whatever `followersId` says.
answer(followerSave, ({ body, user }) => toggleFollow(user.id, body.beFollowersId))
answer(isfollowerSave, ({ query, user }) => isFollowing(user.id, query.beFollowersId))

answer(communityShowFollowersList, ({ user }) => {
  const posts = followFeed(user.id)
  const followerList = followedBy(user.id).map(({ followedId, postsSeenTo }) => {
    const { id, name, avatar, appRole, cityCode, priceCityCode } = personWith(followedId)
    const hasReadAll = Number(
      !posts.some(({ authorId, at }) => authorId === id && at > postsSeenTo),
    )
    const ids = { id, issuedId: id, userId: id }
    return { ...ids, name, avatar, appRole, cityCode, priceCityCode, hasReadAll }
  })
  return { count: followerList.length, followerList }
})
