import type { CircleInfo } from '@/api/circle'
import type { DiaryPost } from '@/api/community'

declare module '@/common/events' {
  interface AppEvents {
    /** The user follows somebody now, or no longer. */
    'follow:changed': [personId: string, follows: boolean]
    /** The user likes a comment (0) or a post (1) now, or no longer. */
    'like:changed': [category: 0 | 1, id: string, likes: boolean]
    /** The user doesn't want to see somebody's posts any more: feeds drop them. */
    'person:hidden': [personId: string]
    /** The user commented on a post, or changed an own one. */
    'post:changed': [change: Pick<DiaryPost, 'id'> & Partial<DiaryPost>]
    /** The user deleted a post: lists that hold it drop it. */
    'post:removed': [postId: string]
    /** A circle stands otherwise than the lists that were loaded before may say. */
    'circle:changed': [change: Pick<CircleInfo, 'id'> & Partial<CircleInfo>]
    'circle:removed': [circleId: string]
    /** The user gave somebody a name of their own, or took it back with an empty one. */
    'person:named': [personId: string, name: string]
  }
}
