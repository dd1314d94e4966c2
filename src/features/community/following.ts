import { followerSave, isfollowerSave, type DiaryPost } from '@/api/community'
import { emitAppEvent, onAppEvent } from '@/common/events'
import { userId } from '@/common/profile'
import { toggleTo } from '@/common/records'
import { ignoreFailure } from '@/host/failure'

/**
 * The backend has one call that follows or unfollows, whichever isn't so yet. A stale "关注" would
 * therefore unfollow: every follow goes through here, and everything that shows one listens.
 */
const underWay = new Map<string, Promise<void>>()

/**
 * Follows somebody, or ends it. `follows`: how it will be afterwards. Without `namesUser` the call
 * leaves it to the login who the follower is.
 */
export function setFollowing(personId: string, follows: boolean, { namesUser = true } = {}) {
  async function send() {
    const followersId = namesUser ? userId() : undefined
    await toggleTo(
      async () => (await isfollowerSave({ params: { beFollowersId: personId } })) === follows,
      (once) => followerSave({ beFollowersId: personId, followersId }, once),
    )
    emitAppEvent('follow:changed', personId, follows)
  }
  // One after another: two cards of one author must not undo each other.
  const call = (underWay.get(personId)?.catch(ignoreFailure) ?? Promise.resolve())
    .then(send)
    .finally(() => underWay.get(personId) === call && underWay.delete(personId))
  underWay.set(personId, call)
  return call
}

type Mark = (post: Pick<DiaryPost, 'issuedId' | 'isFollower'>) => void

/** Keeps `isFollower` of loaded posts true to the follows made anywhere in the app. */
export function useFollowMarks(update: (mark: Mark) => void) {
  onAppEvent('follow:changed', (personId, follows) =>
    update((post) => {
      if (post.issuedId === personId) post.isFollower = follows
    }),
  )
}
