import { createHash } from 'node:crypto'
import dayjs from 'dayjs'
import { male } from '../../../src/api/model'
import { sampleRecordId } from '../../../src/api/sports'
import { demoUser } from '../account/accounts'
import { seededPeople, seekers } from '../community/people'
import { postLines } from '../community/seeds/posts'
import { hoursAgo, idOf, linesOf } from '../community/seeds/seeding'
import { districts } from '../shell/regions'
import { now, seeded } from '../state'
import { effortOf, pauseSeconds, peoplesSquare } from './efforts'
import { figuresOf } from './figures'
import type { Workout } from './workouts'

/** The demo user's five weeks. A line: days ago, the start, the sport, km, minutes, pauses. */
const weeks = `
0 06:40 run 5.24 33.2 1
1 19:20 treadmill 4.1 27.5
2 07:05 ride 16.8 52.4 1
3 19:35 run 6.35 41.3 2
5 09:10 hike 7.6 118.6 2
6 06:55 run 4.28 27.9
8 20:05 treadmill 5.05 33.8
9 07:00 run 8.12 54.7 1
11 16:20 ride 21.5 68.2 1
12 19:10 run 3.6 23.6
13 14:00 hike 5.2 79.4
15 06:50 run 5.08 34.1
17 20:15 treadmill 3.2 22.3
18 08:30 ride 12.4 41.7
20 19:25 run 4.52 31.2 1
22 09:30 hike 8.9 146.5 3
23 06:45 run 3.3 23.1
25 19:50 treadmill 3.55 25.2
27 15:10 ride 18.3 62.8 1
29 07:10 run 4.05 29.3
31 19:30 run 0.86 6.4
32 10:00 hike 4.4 70.3
34 07:15 run 3.02 22.7 1`

/** What the demo user's partner did meanwhile. */
const partnersDays = `
1 19:40 run 3.12 22.4
2 07:05 ride 16.5 53.1
3 19:35 run 5.4 37.6
5 09:10 hike 7.42 119.3
6 20:10 treadmill 3.05 21.8
9 07:00 run 5.66 40.2`

const projectTypes = { run: 0, hike: 1, ride: 2, treadmill: 3 } as const

/** The same in every world, so that a link stays good, and still no neighbour of another. */
const idFor = (words: string) =>
  String(10n ** 18n + (createHash('sha256').update(words).digest().readBigUInt64BE() >> 2n))

function record(userId: string, words: string) {
  const [sport, km, minutes, pauses = 0] = words.split(' ')
  const id = idFor(userId + words)
  const resident = seededPeople.find((person) => person.id === userId)
  const seed = Number(id.slice(-3))
  const from = districts.find(({ code }) => code === resident?.cityCode) ?? peoplesSquare
  const effort = effortOf({
    projectType: projectTypes[sport as keyof typeof projectTypes],
    km: Number(km),
    minutes: Number(minutes),
    pauses: Number(pauses),
    seed,
    from,
    ...(resident?.sex === male ? { weight: 70, height: 176 } : { weight: 55.5, height: 168 }),
  })
  const lasts = (effort.seconds + Number(pauses) * pauseSeconds) * 1000
  const way = [from.latitude, from.longitude, km, seed].join('_')
  const map = effort.track.length ? `/files/world/routes/${way}.jpg` : ''
  return { ...effort, ...figuresOf(effort), id, userId, lasts, map }
}

/** Tracks take a while to make and never change: only their dates are new in every world. */
const records = new Map<string, ReturnType<typeof record>>()

function workoutAt(when: { start: number } | { end: number }, userId: string, words: string) {
  if (!records.has(userId + words)) records.set(userId + words, record(userId, words))
  const { lasts, ...workout } = records.get(userId + words)!
  const startedAt = 'start' in when ? when.start : when.end - lasts
  return { ...workout, startedAt, finishedAt: startedAt + lasts }
}

/** Shortly before its post, or in the evening before where that would be at night. */
function workoutBefore(postedAt: number, userId: string, words: string) {
  const workout = workoutAt({ end: postedAt - 12 * 60_000 }, userId, words)
  const evening = dayjs(workout.finishedAt).subtract(22, 'hour').hour(22).startOf('hour')
  const isAtNight = evening.add(7, 'hour').isAfter(workout.startedAt)
  return isAtNight ? workoutAt({ end: evening.valueOf() - 17 * 60_000 }, userId, words) : workout
}

/** What the community's sport posts show. */
const posted = seeded(() =>
  [...postLines.matchAll(/^([\d.]+)\|(.+?)\|\d+\|sport (.+?)\|/gm)].map(
    ([, hours, author, words]) => workoutBefore(hoursAgo(Number(hours)), idOf(author), words),
  ),
)

/** Nobody has more than one among the seeded posts. */
export const postedWorkoutOf = (authorId: string) =>
  posted().find(({ userId }) => userId === authorId)!

function workoutOfLine(userId: string, line: string) {
  const [daysAgo, time, ...words] = line.split(' ')
  const day = dayjs(now()).subtract(Number(daysAgo), 'day').format('YYYY-MM-DD')
  return workoutAt({ start: dayjs(`${day} ${time}`).valueOf() }, userId, words.join(' '))
}

const ofPartners = () => [
  ...linesOf(partnersDays).map((line) => workoutOfLine(idOf('桃桃不吃糖'), line)),
  ...seekers.map(({ id }, place) =>
    workoutOfLine(id, `${1 + (place % 4)} 19:${10 + place} run ${2 + place / 8} ${14 + place}`),
  ),
]

export function earlierWorkouts(): Workout[] {
  const shown = postedWorkoutOf(demoUser.id)
  const own = linesOf(weeks)
    .map((line) => workoutOfLine(demoUser.id, line))
    .filter(({ finishedAt }) => finishedAt < now())
    .filter(
      ({ startedAt, finishedAt }) => finishedAt < shown.startedAt || startedAt > shown.finishedAt,
    )
  const sample = workoutBefore(hoursAgo(24 * 40), idOf('阿哲在跑步'), 'run 8.06 41.5 2')
  return [...own, ...posted(), ...ofPartners(), { ...sample, id: sampleRecordId }]
}
