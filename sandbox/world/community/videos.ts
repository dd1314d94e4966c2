import { postCategory } from '../../../src/api/community'
import { refuse } from '../../answer'
import { postFor, postsOf, postsSeenBy, squareFeed, type Post } from './posts'

const isVideo = ({ category }: Post) => category === postCategory.video

/** One video, also of somebody whom the viewer has hidden, and the square's older ones after it. */
export function squareVideos(viewerId: string, firstId: string) {
  const first = postFor(viewerId, firstId)
  if (!isVideo(first)) refuse('这条动态不是视频')
  const seen = postsSeenBy(viewerId)
  const onSquare = new Set(squareFeed(viewerId))
  const older = seen.slice(seen.indexOf(first) + 1)
  return [first, ...older.filter((post) => isVideo(post) && onSquare.has(post))]
}

/** Somebody's videos in the order of their homepage, from one of them on. */
export function homeVideos(viewerId: string, authorId: string, firstId: string) {
  const videos = postsOf(authorId, viewerId).filter(isVideo)
  const first = videos.findIndex(({ id }) => id === firstId)
  return videos.slice(Math.max(first, 0))
}
