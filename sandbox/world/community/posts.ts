import { postCategory, type DiaryCategory, type PostWorkout } from '../../../src/api/community'
import { seenBy, type Visibility } from '../../../src/api/model'
import { refuse } from '../../answer'
import { isBlocked } from '../account/blocks'
import { reportTask } from '../rewards/reports'
import { inSameCity } from '../shell/regions'
import { newId, now, seeded } from '../state'
import type { Comment } from './comments'
import { isFollowing } from './follows'
import type { Like } from './likes'
import { exists } from './people'
import { earlierPosts } from './seeds/readPosts'

/** Its likes and comments go with it. */
export interface Post {
  id: string
  authorId: string
  category: DiaryCategory
  content: string
  /** The pictures, or the one video. */
  list: string[]
  workout?: PostWorkout
  /** The picture of a workout's way. */
  map?: string
  /** The training course that was finished or published. */
  courseId?: string
  /** The circle that it shares. */
  circleId?: string
  /** Where it was written: the district's code, the city and the place. Empty without a place. */
  cityCode: string
  cityName: string
  address: string
  at: number
  visibility: Visibility
  pinned: boolean
  /** The oldest first. */
  likes: Like[]
  comments: Comment[]
}

const posts = seeded(earlierPosts)

/** The newest first, whoever may see them. */
export const allPosts = () => posts().filter(({ authorId }) => exists(authorId))

export function maySee(viewerId: string, { authorId, visibility }: Post) {
  if (viewerId === authorId || visibility === seenBy.everyone) return true
  return visibility === seenBy.followers && isFollowing(viewerId, authorId)
}

/** The newest first. Every list of posts is taken from here. */
export const postsSeenBy = (viewerId: string) => allPosts().filter((post) => maySee(viewerId, post))

/** A hidden post is refused in the same words as one that is gone, so that its id tells nothing. */
export function postFor(viewerId: string, id: string) {
  const post = allPosts().find((known) => known.id === id)
  return post && maySee(viewerId, post) ? post : refuse('动态不存在或已被删除', 404)
}

export function ownPost(userId: string, id: string) {
  const post = postFor(userId, id)
  return post.authorId === userId ? post : refuse('只能操作自己的动态')
}

/** Everybody's posts but those of people whom the viewer has hidden. */
export const squareFeed = (viewerId: string) =>
  postsSeenBy(viewerId).filter(({ authorId }) => !isBlocked(viewerId, 'posts', authorId))

export const followFeed = (viewerId: string) =>
  squareFeed(viewerId).filter(({ authorId }) => isFollowing(viewerId, authorId))

/** The whole city in which a district lies. */
export const cityFeed = (viewerId: string, districtCode: string) =>
  squareFeed(viewerId).filter(({ cityCode }) => cityCode && inSameCity(cityCode, districtCode))

/** As a homepage lists them: the pinned ones first. */
export const postsOf = (authorId: string, viewerId: string) =>
  postsSeenBy(viewerId)
    .filter((post) => post.authorId === authorId)
    .sort((a, b) => Number(b.pinned) - Number(a.pinned))

export type PostDraft = Partial<Omit<Post, 'id' | 'authorId' | 'at' | 'likes' | 'comments'>>

export function publish(authorId: string, draft: PostDraft) {
  const post: Post = {
    category: postCategory.pictures,
    content: '',
    list: [],
    cityCode: '',
    cityName: '',
    address: '',
    visibility: seenBy.everyone,
    pinned: false,
    ...draft,
    id: newId(),
    authorId,
    at: now(),
    likes: [],
    comments: [],
  }
  posts().unshift(post)
  reportTask(authorId, 'community')
  if (post.category === postCategory.video) reportTask(authorId, 'video')
  return post
}

export const removePost = (userId: string, id: string) =>
  void posts().splice(posts().indexOf(ownPost(userId, id)), 1)

/** The one picture that stands for a post. Empty for a mere text. */
export function pictureOf({ category, list: [first = ''], map = '' }: Post) {
  if (category === postCategory.video) return `${first}?x-oss-process=video/snapshot,t_0,f_jpg`
  return category === postCategory.workout ? map : first
}
