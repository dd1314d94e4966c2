import { postCategory } from '../../../../src/api/community'
import { seenBy, type Visibility } from '../../../../src/api/model'
import { districts } from '../../shell/regions'
import { postedWorkoutOf } from '../../sport/seeds'
import { postViewOf } from '../../sport/views'
import { now } from '../../state'
import { seededCourse } from '../../training/courseSeeds'
import type { Comment } from '../comments'
import type { Like } from '../likes'
import { personWith } from '../people'
import type { Post, PostDraft } from '../posts'
import { earlierCircles } from './circles'
import { postLines } from './posts'
import { crowd, hoursAgo, idOf, idsFrom, isOld, linesOf, pictureAt } from './seeding'

function shown(words: string, authorId: string): PostDraft {
  const [kind, name] = words.split(' ')
  switch (kind) {
    case 'video':
      return { category: postCategory.video, list: [`/files/world/clips/${name}.mp4`] }
    case 'sport': {
      const workout = postedWorkoutOf(authorId)
      return { category: postCategory.workout, workout: postViewOf(workout), map: workout.map }
    }
    case 'circle': {
      const { id, pictures } = earlierCircles().find(({ subject }) => subject === name)!
      return { category: postCategory.circle, circleId: id, list: pictures }
    }
    case 'course': {
      const { id, coverUrl } = seededCourse(name)
      return { category: postCategory.course, courseId: id, list: [coverUrl] }
    }
    default:
      return { list: words.split(' ').filter(Boolean).map(pictureAt) }
  }
}

function placeOf(authorId: string, address: string) {
  // The demo user lives where the phone starts.
  const cityCode = personWith(authorId).cityCode || '310101'
  const { city, province } = districts.find(({ code }) => code === cityCode)!
  if (!address) return { cityCode: '', cityName: '', address }
  return { cityCode, cityName: city || province, address }
}

const audiences: Record<string, Visibility> = { 粉丝: seenBy.followers, 自己: seenBy.author }

/** When the n-th of some reactions came: in the first hours after the post, and before now. */
const reactionTime = (postAt: number, place: number, count: number) =>
  Math.round(postAt + (Math.min(now() - postAt, now() - hoursAgo(3)) * (place + 1)) / (count + 1))

export function earlierPosts(): Post[] {
  const nextPostId = idsFrom(1_871_500_000_000_100_001n)
  const nextCommentId = idsFrom(1_871_500_000_000_200_001n)
  const nextLikeId = idsFrom(1_871_500_000_000_300_001n)

  /** Only the last few are still unread. */
  const likesSince = (since: number, count: number, turn: number) =>
    crowd(count, turn).map((userId, place): Like => {
      const at = reactionTime(since, place, count)
      return { id: nextLikeId(), userId, at, read: isOld(at) || place < count - 3 }
    })

  function commentsUnder(post: Post, lines: string[]) {
    const comments: Comment[] = []
    for (const [place, line] of lines.entries()) {
      const [, indent, name, content] = /^( +)(\S+) (.*)$/.exec(line)!
      const answered = indent.length > 2 ? comments.at(-1) : undefined
      const id = nextCommentId()
      const at = reactionTime(post.at, place, lines.length)
      comments.push({
        id,
        userId: idOf(name),
        content,
        at,
        mainId: answered?.mainId ?? id,
        toId: answered?.userId ?? post.authorId,
        read: isOld(at),
        likes: likesSince(at, content.length % 5, place),
      })
    }
    return comments
  }

  return postLines
    .trim()
    .split(/\n(?=\d)/)
    .map((entry, turn) => {
      const [line, ...comments] = linesOf(entry)
      const [hours, author, likes, shows, address, words] = line.split('|')
      const [, audience, text] = /^(?:\[(..)\])?(.*)$/.exec(words)!
      const id = nextPostId()
      const authorId = idOf(author)
      const at = hoursAgo(Number(hours))
      const post: Post = {
        id,
        authorId,
        category: postCategory.pictures,
        content: text.replaceAll('¶', '\n'),
        list: [],
        ...shown(shows, authorId),
        ...placeOf(authorId, address),
        at,
        visibility: audiences[audience] ?? seenBy.everyone,
        pinned: false,
        likes: likesSince(at, Number(likes), turn),
        comments: [],
      }
      return { ...post, comments: commentsUnder(post, comments) }
    })
}
