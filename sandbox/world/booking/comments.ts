import { members } from '../community/people'
import { praises } from '../orders/evaluationForms'
import { commentsOn } from '../orders/evaluations'
import { now, seeded } from '../state'
import type { Coach } from './coaches'

const words = [
  '跟着练了三个月，体脂降了五个点。每次课前都会问睡眠和饮食，计划是真的按我的状态在调。',
  '零基础也不慌，动作拆得很细，发力感一下就找到了。',
  '提前十分钟就到了，器械都消过毒，结束后还带着拉伸了很久。',
  '久坐的腰酸好了很多，留的课后练习十分钟就能做完。',
  '强度安排得刚刚好，累但不难受，已经续了十节。',
  '讲得很专业，不推销不催课。就是晚上的时间太难约了。',
  '第一次完整做下来标准的深蹲，很有成就感！',
]
const motifs = ['lift', 'yoga', 'gear', 'run', 'meal', 'medal']
const pictureCounts = [6, 0, 0, 2, 0, 0, 0, 3, 0, 0]
const day = 86_400_000
const beginning = seeded(now)

/** From lessons older than any order of this world: the more a coach gave, the more there are. */
const earlierComments = ({ lessons }: Coach) =>
  Array.from({ length: Math.min(Math.ceil(lessons / 50), 25) }, (_, index) => {
    const { name, avatar } = members[(index + lessons) % members.length]
    return {
      author: index % 5 === 2 ? undefined : { nickName: name, avatar },
      stars: index % words.length === 5 ? 4 : 5,
      tags: index % 3 === 1 ? praises.slice(index % 2, 3) : [],
      content: words[index % words.length],
      pictures: motifs
        .slice(0, pictureCounts[index % pictureCounts.length])
        .map((motif) => `/files/world/posts/${motif}-${index}.jpg`),
      at: beginning() - (2 + index * 4.37) * day,
    }
  })

/** The latest first. */
export const allCommentsOn = (coach: Coach) =>
  [
    ...commentsOn(coach.id).map((comment) => ({ ...comment, pictures: [] as string[] })),
    ...earlierComments(coach),
  ].sort((one, other) => other.at - one.at)

/** A coach begins with five stars. */
export function ratingOf(coach: Coach) {
  const comments = allCommentsOn(coach)
  return comments.reduce((sum, { stars }) => sum + stars, 0) / comments.length || 5
}
