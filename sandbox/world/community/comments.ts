import { refuse } from '../../answer'
import { reportTask } from '../rewards/reports'
import { newId, now } from '../state'
import type { Like } from './likes'
import { exists } from './people'
import { postFor, postsSeenBy, type Post } from './posts'

export interface Comment {
  id: string
  userId: string
  content: string
  at: number
  /** The comment that began the thread: its own id, unless it is a reply. */
  mainId: string
  /** Whom it answers: the post's author, or the writer of a comment. */
  toId: string
  /** That person has seen it. */
  read: boolean
  likes: Like[]
}

const longest = 200

export const isReply = ({ id, mainId }: Comment) => id !== mainId

/** Comments and replies, the oldest first. A deleted account takes its threads with it. */
export function commentsOf({ comments }: Post) {
  const standing = comments.filter(({ userId }) => exists(userId))
  return standing.filter(({ mainId }) => standing.some(({ id }) => id === mainId))
}

/** The newest thread first, its replies in the order of the talk. */
export function threadsOf(post: Post) {
  const all = commentsOf(post)
  return all
    .filter((comment) => !isReply(comment))
    .map((main) => ({ main, replies: all.filter((one) => isReply(one) && one.mainId === main.id) }))
    .reverse()
}

const commentsSeenBy = (viewerId: string) =>
  postsSeenBy(viewerId).flatMap((post) => commentsOf(post).map((comment) => ({ comment, post })))

const gone = () => refuse('评论不存在或已被删除')

export const commentFor = (viewerId: string, id: string) =>
  commentsSeenBy(viewerId).find(({ comment }) => comment.id === id) ?? gone()

/** With `answeredId` it is a reply, in the thread of that comment. */
export function addComment(userId: string, postId: string, text: string, answeredId?: string) {
  const post = postFor(userId, postId)
  const content = text.trim()
  if (!content) refuse('请输入内容')
  if (content.length > longest) refuse(`评论不能超过${longest}字`)
  const answered =
    answeredId === undefined
      ? undefined
      : (commentsOf(post).find(({ id }) => id === answeredId) ?? gone())
  const id = newId()
  const comment: Comment = {
    id,
    userId,
    content,
    at: now(),
    mainId: answered?.mainId ?? id,
    toId: answered?.userId ?? post.authorId,
    read: false,
    likes: [],
  }
  post.comments.push(comment)
  reportTask(userId, 'community')
  return comment
}

/** A thread goes with its first comment. */
export function removeComment(userId: string, id: string) {
  const { comment, post } = commentFor(userId, id)
  if (userId !== comment.userId && userId !== post.authorId) refuse('只能删除自己的评论')
  post.comments = post.comments.filter((other) => other.id !== id && other.mainId !== id)
}

/** What others wrote under somebody's posts and in answer to their comments, the latest first. */
export const commentsReceivedBy = (userId: string) =>
  commentsSeenBy(userId)
    .filter(({ comment }) => comment.toId === userId && comment.userId !== userId)
    .sort((a, b) => b.comment.at - a.comment.at)
