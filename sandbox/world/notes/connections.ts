import { refuse } from '../../answer'
import { exists, personWith } from '../community/people'
import { seeded } from '../state'
import { earlierConnections } from './seeds/moods'

/** Follows among drift-note homes, the oldest first. The community's are another relation. */
const connections = seeded(earlierConnections)

const placeOf = (follower: string, followed: string) =>
  connections().findIndex(
    ({ followerId, followedId }) => followerId === follower && followedId === followed,
  )

export const follows = (followerId: string, followedId: string) =>
  placeOf(followerId, followedId) >= 0

/** The latest first. */
export const followersOf = (userId: string) =>
  connections()
    .flatMap(({ followerId, followedId }) => (followedId === userId ? [followerId] : []))
    .filter(exists)
    .reverse()

/** The latest first. */
export const followedBy = (userId: string) =>
  connections()
    .flatMap(({ followerId, followedId }) => (followerId === userId ? [followedId] : []))
    .filter(exists)
    .reverse()

export function toggleFollow(followerId: string, followedId: string) {
  if (personWith(followedId).id === followerId) refuse('不能关注自己')
  const place = placeOf(followerId, followedId)
  if (place < 0) connections().push({ followerId, followedId })
  else connections().splice(place, 1)
}
