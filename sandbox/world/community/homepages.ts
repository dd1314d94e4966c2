import { isBlocked } from '../account/blocks'
import { fansOf, followedBy, isFollowing } from './follows'
import { likesReceivedBy } from './likes'

/** What every homepage tells of its person, and of how the viewer stands to them. */
export const standingOf = (personId: string, viewerId: string) => ({
  follower: followedBy(personId).length,
  fans: fansOf(personId).length,
  like: likesReceivedBy(personId).length,
  isFollower: isFollowing(viewerId, personId),
  blocking: isBlocked(viewerId, 'posts', personId),
})
