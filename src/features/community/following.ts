import { followerSave, isfollowerSave, type DiaryPost } from '@/api/community'
import { emitAppEvent, onAppEvent } from '@/common/events'
import { userId } from '@/common/profile'
import { markOf, setMark, toggleTo } from '@/composables/marks'

const aboutOf = (personId: string) => `follow ${personId}`

/** Whether the user follows somebody, as it is shown. `isFollower` is how the backend told it. */
export const isFollowed = (personId: string, isFollower: boolean) =>
  markOf(aboutOf(personId), isFollower).isOn

/**
 * The backend has one call that follows or unfollows, whichever isn't so yet. A stale "关注" would
 * therefore unfollow, so it is asked first, behind what is shown already.
 */
const save = (personId: string, follows: boolean, namesUser: boolean) =>
  toggleTo(
    follows,
    () => isfollowerSave({ params: { beFollowersId: personId } }),
    (once) =>
      followerSave(
        { beFollowersId: personId, followersId: namesUser ? userId() : undefined },
        once,
      ),
  )

interface Way {
  /** False: the call leaves it to the login who the follower is. */
  namesUser?: boolean
  /** Another call than the usual one. */
  send?: (follows: boolean) => Promise<unknown>
}

/**
 * Follows somebody, or ends it: every follow goes through here, and whatever shows one asks
 * `isFollowed`. Answers whether the backend has accepted it.
 */
export const setFollowing = (
  personId: string,
  isWanted: boolean,
  { namesUser = true, send = (follows) => save(personId, follows, namesUser) }: Way = {},
) =>
  setMark(aboutOf(personId), isWanted, async (follows) => {
    await send(follows)
    emitAppEvent('follow:changed', personId, follows)
  })

type Mark = (post: Pick<DiaryPost, 'issuedId' | 'userId' | 'isFollower'>) => void

/** Keeps `isFollower` of loaded posts true to the follows made anywhere in the app. */
export function useFollowMarks(update: (mark: Mark) => void) {
  onAppEvent('follow:changed', (personId, follows) =>
    update((post) => {
      if ((post.issuedId || post.userId) === personId) post.isFollower = follows
    }),
  )
}
