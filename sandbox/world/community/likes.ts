import { newId, now } from '../state'
import { exists } from './people'
import { allPosts } from './posts'

export interface Like {
  id: string
  userId: string
  at: number
  /** Whoever was liked has seen it. */
  read: boolean
}

/** A post, a comment or a circle. */
interface Likeable {
  likes: Like[]
}

/** The latest first. */
export const likesOf = ({ likes }: Likeable) =>
  likes.filter(({ userId }) => exists(userId)).reverse()

export const isLikedBy = (userId: string, { likes }: Likeable) =>
  likes.some((like) => like.userId === userId)

/** Said twice, it counts once. */
export function setLiked(userId: string, thing: Likeable, liked: boolean) {
  if (liked === isLikedBy(userId, thing)) return
  thing.likes = liked
    ? [...thing.likes, { id: newId(), userId, at: now(), read: false }]
    : thing.likes.filter((like) => like.userId !== userId)
}

/** What others liked of somebody's posts, the latest first. */
export const likesReceivedBy = (userId: string) =>
  allPosts()
    .filter(({ authorId }) => authorId === userId)
    .flatMap((post) => likesOf(post).map((like) => ({ like, post })))
    .filter(({ like }) => like.userId !== userId)
    .sort((a, b) => b.like.at - a.like.at)
