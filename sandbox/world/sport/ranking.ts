/** Today's rankings: accounts by what they have recorded, among the people who never sign in. */
import dayjs from 'dayjs'
import type { ProjectTypeParent, RankingType } from '../../../src/api/sport'
import { everybody, personWith, residents } from '../community/people'
import { now, seeded } from '../state'
import { chance } from './chance'
import { dateOf, inFamily, sumOf, workoutsOn } from './days'
import { rounded } from './figures'
import { stepsOn } from './steps'

const byStep = 3
const allSports = 4

/** By family: the km of a short outing and of a long one. */
const outings = [
  [2, 16],
  [1.5, 11],
  [5, 48],
]
const outAtOnce = 24

/** What the residents have done so far today: it grows until the evening, and differs by day. */
function residentsToday() {
  const date = dateOf()
  // With a head start, so that no list is empty at the stroke of midnight.
  const done = Math.min((dayjs(now()).diff(date, 'minute') + 5) / (20 * 60), 1)
  const between = ([least, most]: number[], ...words: (string | number)[]) =>
    (least + (most - least) * chance(date, ...words) ** 2) * done
  const turns = residents.map(({ id }) => id).sort((a, b) => chance(date, a) - chance(date, b))
  // Each family takes the next people in turn, so that few do more than one sport.
  const isOut = (turn: number, family: number) =>
    (turn + family * outAtOnce) % turns.length < outAtOnce
  return new Map(
    turns.map((id, turn) => {
      const km = outings.map((range, family) =>
        isOut(turn, family) ? rounded(between(range, id, family), 2) : 0,
      )
      const steps = Math.round(between([2500, 9000], id) + km[0] * 1050 + km[1] * 1400)
      return [id, { km, steps }]
    }),
  )
}

/** "user tab" → who likes them there. */
const likes = seeded(() => new Map<string, Set<string>>())
const likersOf = (userId: string, type: RankingType) =>
  likes().get(`${userId} ${type}`) ?? new Set()

export function setLike(likerId: string, userId: string, type: RankingType, isLiked: boolean) {
  const likers = likersOf(personWith(userId).id, type)
  if (isLiked) likers.add(likerId)
  else likers.delete(likerId)
  likes().set(`${userId} ${type}`, likers)
}

/** Everybody, the best first. `figure` is what the tab counts; with 0 nobody is listed. */
export function standingsIn(type: RankingType) {
  const madeUp = residentsToday()
  const families: ProjectTypeParent[] = type === allSports || type === byStep ? [0, 1, 2] : [type]
  return everybody()
    .map((person) => {
      const resident = madeUp.get(person.id)
      const workouts = workoutsOn(person.id, dateOf())
      const kmIn = (family: ProjectTypeParent) =>
        sumOf(inFamily(workouts, family)).km + (resident?.km[family] ?? 0)
      const km = rounded(
        families.reduce((sum: number, family) => sum + kmIn(family), 0),
        2,
      )
      const steps = resident ? resident.steps + sumOf(workouts).steps : stepsOn(person.id)
      const likers = likersOf(person.id, type)
      const applause = resident
        ? Math.floor(chance(dateOf(), person.id, type, 'likes') * km * 3)
        : 0
      return { person, km, steps, figure: type === byStep ? steps : km, likers, applause }
    })
    .sort((a, b) => b.figure - a.figure)
}
