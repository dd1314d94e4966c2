/** The tasks that users have done. Energy, experience and activity all follow from this record. */
import dayjs from 'dayjs'
import { accountById, demoUser } from '../account/accounts'
import { now, seeded } from '../state'
import { levelAt } from './levels'
import { onRecordOf } from './onRecord'
import { onReport } from './reports'
import { tasks, type TaskName } from './taskTable'

interface Deed {
  userId: string
  task: TaskName
  at: number
}

const repeats = (one: Deed, other: Deed, within: 'day' | 'month') =>
  one.userId === other.userId && one.task === other.task && dayjs(one.at).isSame(other.at, within)

function demoDeeds(): Deed[] {
  const userId = demoUser.id
  const done = onRecordOf(userId)
    .map(([task, at]) => ({ userId, task, at }))
    .sort((a, b) => a.at - b.at)
  return done.filter((deed) => done.find((first) => repeats(first, deed, 'day')) === deed)
}

const deeds = seeded(demoDeeds)

/** The earliest first. */
export const deedsOf = (userId: string) => deeds().filter((deed) => deed.userId === userId)

export const deedsOn = (userId: string, day: dayjs.ConfigType = now()) =>
  deedsOf(userId).filter(({ at }) => dayjs(at).isSame(day, 'day'))

export const isDoneToday = (userId: string, name: TaskName) =>
  deedsOn(userId).some(({ task }) => task === name)

/** A task counts once a day. */
onReport((userId, task) => {
  const deed = { userId, task, at: now() }
  if (!accountById(userId)) return
  if (!deeds().some((earlier) => repeats(earlier, deed, 'day'))) deeds().push(deed)
  updateLevel(userId)
})

/** What the user's tasks have earned, as lines of the energy ledger. */
export const earnedByTasks = (userId: string) =>
  deedsOf(userId).flatMap((deed, _, all) => {
    const { title, energy, firstOfMonth, welcome } = tasks[deed.task]
    const lines = [{ reason: title, change: energy }]
    if (firstOfMonth && all.find((first) => repeats(first, deed, 'month')) === deed)
      lines.push({ reason: '当月首单奖励', change: firstOfMonth })
    if (welcome && all.find(({ task }) => task === deed.task) === deed)
      lines.push({ reason: `新人福利：${welcome.title}`, change: welcome.energy })
    return lines.map((line) => ({ ...line, at: deed.at }))
  })

/** Experience that no task on record explains: from the time before, or given by the hand. */
const headStarts = seeded(() => new Map([[demoUser.id, 180]]))

export const experienceOf = (userId: string) =>
  deedsOf(userId).reduce(
    (sum, { task }) => sum + tasks[task].experience,
    headStarts().get(userId) ?? 0,
  )

export function setExperience(userId: string, experience: number) {
  headStarts().set(userId, (headStarts().get(userId) ?? 0) + experience - experienceOf(userId))
  updateLevel(userId)
}

function updateLevel(userId: string) {
  accountById(userId)!.level = levelAt(experienceOf(userId)).name
}
