import type { FollowState } from '../../../src/api/community'
import { refuse } from '../../answer'
import { newId, now, seeded } from '../state'
import { exists, personWith } from './people'
import { earlierFollows, endedFollows } from './seeds/follows'

/** Following is one relation for the whole app. */
export interface Follow {
  id: string
  followerId: string
  followedId: string
  at: number
  /** The followed person has seen the new fan. */
  read: boolean
  /** Up to when the follower has seen the other's posts. */
  postsSeenTo: number
}

/** The oldest first. */
const follows = seeded(earlierFollows)
const ended = seeded(endedFollows)

const newestFirst = (fits: (follow: Follow) => boolean) => follows().filter(fits).reverse()

export const followOf = (followerId: string, followedId: string) =>
  follows().find((follow) => follow.followerId === followerId && follow.followedId === followedId)

export const isFollowing = (followerId: string, followedId: string) =>
  Boolean(followOf(followerId, followedId))

/** Who follows somebody, the latest first. */
export const fansOf = (userId: string) =>
  newestFirst(({ followerId, followedId }) => followedId === userId && exists(followerId))

/** Also those who have left again, each person once, the latest first. */
export const allWhoFollowed = (userId: string) =>
  [...fansOf(userId), ...ended().filter(({ followedId }) => followedId === userId)]
    .sort((a, b) => b.at - a.at)
    .filter(({ followerId }, place, all) => {
      return exists(followerId) && all.findIndex((one) => one.followerId === followerId) === place
    })

/** Whom somebody follows, the latest first. */
export const followedBy = (userId: string) =>
  newestFirst(({ followerId, followedId }) => followerId === userId && exists(followedId))

export function followState(userId: string, otherId: string): FollowState {
  const isFan = isFollowing(otherId, userId)
  if (isFollowing(userId, otherId)) return isFan ? 3 : 4
  return isFan ? 2 : 1
}

export function follow(followerId: string, followedId: string) {
  if (personWith(followedId).id === followerId) refuse('不能关注自己')
  if (isFollowing(followerId, followedId)) return
  follows().push({ id: newId(), followerId, followedId, at: now(), read: false, postsSeenTo: 0 })
}

export function toggleFollow(followerId: string, followedId: string) {
  const known = followOf(followerId, followedId)
  if (known) ended().push(...follows().splice(follows().indexOf(known), 1))
  else follow(followerId, followedId)
}

/** The follower has read the other's homepage. */
export function seePostsOf(followerId: string, followedId: string) {
  const known = followOf(followerId, followedId)
  if (known) known.postsSeenTo = now()
}
