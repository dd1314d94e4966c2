import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { exists } from '../community/people'
import { postsSeenBy, squareFeed } from '../community/posts'
import { newId, seeded } from '../state'
import { actionOf, actionWith } from '../training/actions'

const collectedActions = seeded(() =>
  (['squat', 'plank', 'dumbbell-row', 'bridge', 'jumping-jack', 'cat-cow'] as const).map(
    (movement) => ({ id: newId(), userId: demoUser.id, actionId: actionOf(movement).id }),
  ),
)

/** The latest first. */
export const actionsCollectedBy = (userId: string) =>
  collectedActions().filter((entry) => entry.userId === userId)

export const collectionOf = (userId: string, actionId: string) =>
  actionsCollectedBy(userId).find((entry) => entry.actionId === actionId)

export function collect(userId: string, actionId: string) {
  if (collectionOf(userId, actionWith(actionId).id)) return
  collectedActions().unshift({ id: newId(), userId, actionId })
}

/** All of them, or none where one isn't the user's. */
export function dropCollections(userId: string, ids: string[]) {
  const own = actionsCollectedBy(userId)
  const dropped = ids.map((id) => own.find((entry) => entry.id === id) ?? refuse('收藏不存在'))
  for (const entry of new Set(dropped))
    collectedActions().splice(collectedActions().indexOf(entry), 1)
}

const collectedPosts = seeded(() => {
  const ofOthers = squareFeed(demoUser.id).filter(({ authorId }) => authorId !== demoUser.id)
  const kept = ofOthers.filter((_, index) => index % 3 === 1).slice(0, 4)
  return new Map([[demoUser.id, kept.map(({ id }) => id)]])
})

/** Without those that were deleted or hidden since. */
export const postsCollectedBy = (userId: string) =>
  postsSeenBy(userId).filter(({ id }) => collectedPosts().get(userId)?.includes(id))

export const collectorsOf = (postId: string) =>
  [...collectedPosts()]
    .filter(([userId, postIds]) => postIds.includes(postId) && exists(userId))
    .map(([userId]) => userId)

export function setPostCollected(userId: string, postId: string, collected: boolean) {
  const others =
    collectedPosts()
      .get(userId)
      ?.filter((id) => id !== postId) ?? []
  collectedPosts().set(userId, collected ? [...others, postId] : others)
}
