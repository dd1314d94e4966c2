/** Badges follow from what a user did. One that was awarded stays, also when its deeds are deleted. */
import dayjs from 'dayjs'
import { refuse } from '../../answer'
import { seeded } from '../state'
import { achievementTypes, type Series } from './achievementTable'

const allSeries = achievementTypes.flatMap(({ series }) => series)

/** When, by user and badge. */
const awarded = seeded(() => new Map<string, number>())

/** The deeds that count, the earliest first: the nth is the moment at which n was first reached. */
function milestones({ deeds, inARow }: Series, userId: string) {
  const all = deeds(userId).sort((a, b) => a - b)
  if (!inARow) return all
  const reached: number[] = []
  let row = 0
  all.forEach((day, index) => {
    row =
      index &&
      dayjs(all[index - 1])
        .add(1, 'day')
        .isSame(day, 'day')
        ? row + 1
        : 1
    if (row > reached.length) reached.push(day)
  })
  return reached
}

/** A series' badges as they stand for a user, the easiest first. */
export function badgesIn(series: Series, userId: string) {
  const reached = milestones(series, userId)
  return series.goals.map((goal, index) => {
    const id = `${series.id}-${index + 1}-${goal}`
    const key = `${userId} ${id}`
    if (goal <= reached.length && !awarded().has(key)) awarded().set(key, reached[goal - 1])
    const earnedAt = awarded().get(key)
    return {
      id,
      description: series.words.join(String(goal)),
      earnedAt,
      progress: Math.max(reached.length, earnedAt ? goal : 0),
    }
  })
}

export type UsersBadge = ReturnType<typeof badgesIn>[number]

export const countEarned = (badges: UsersBadge[]) => badges.filter((one) => one.earnedAt).length

export const achievementCountOf = (userId: string) =>
  countEarned(allSeries.flatMap((series) => badgesIn(series, userId)))

export function badgeWith(id: string, userId: string) {
  const series = allSeries.find((one) => id.startsWith(`${one.id}-`))
  const inSeries = series ? badgesIn(series, userId) : []
  return { badge: inSeries.find((one) => one.id === id) ?? refuse('该成就不存在'), inSeries }
}
