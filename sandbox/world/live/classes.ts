import dayjs from 'dayjs'
import { refuse } from '../../answer'
import { coachNamed, type Coach } from '../booking/coaches'
import { members } from '../community/people'
import { commandRoom } from '../messages/chatRooms'
import { sendTo } from '../messages/notices'
import { later, newId, now, seeded } from '../state'
import { subjects, week, type Subject } from './programme'

export const statusCodes = { upcoming: 1, onAir: 2, away: 3, closed: 4 }
type Status = keyof typeof statusCodes

export interface LiveClass {
  id: string
  groupId: string
  subject: Subject
  coach: Coach
  startsAt: number
  status: Status
  takesReservations: boolean
  reservedBy: Set<string>
  adminId: string
  /** Who is in the room, the earliest first. */
  viewers: Set<string>
  muted: Set<string>
  /** User → the coins given in this class. */
  given: Map<string, number>
}

const minute = 60_000
const daysAhead = 6

function classOf(subject: Subject, startsAt: number, status: Status): LiveClass {
  const id = newId()
  return {
    id,
    groupId: `live-${id}`,
    subject,
    coach: coachNamed(subject.coach),
    startsAt,
    status,
    takesReservations: true,
    reservedBy: new Set(),
    adminId: members[0].id,
    viewers: new Set(),
    muted: new Set(),
    given: new Map(),
  }
}

/** Members are there before any user, and the first few have given something. */
function seatMembers(live: LiveClass) {
  const seated = members.slice(0, 8 + (live.subject.minutes % 7))
  for (const { id } of seated) live.viewers.add(id)
  const coins = [199, 0, 520, 52, 0, 10]
  coins.forEach((sum, place) => live.given.set(seated[place].id, sum))
  return live
}

/** They stay on air until the hand closes them. */
function runningClasses() {
  const since = (minutes: number) =>
    dayjs(now() - minutes * minute)
      .startOf('minute')
      .valueOf()
  return [
    seatMembers(classOf(subjects.burn, since(12), 'onAir')),
    seatMembers(classOf(subjects.flow, since(5), 'onAir')),
  ]
}

/** What hasn't begun yet begins and ends by the clock. */
function programmeOf(date: string) {
  const day = week[dayjs(date).day()].map(([time, subject, isOpenDoor]) => {
    const startsAt = dayjs(`${date} ${time}`).valueOf()
    const live = classOf(subject, startsAt, startsAt > now() ? 'upcoming' : 'closed')
    live.takesReservations = !isOpenDoor
    if (live.status === 'upcoming') {
      later(startsAt - now(), () => mayMove(live, 'start') && move(live, 'start'))
      later(
        startsAt + subject.minutes * minute - now(),
        () => mayMove(live, 'close') && move(live, 'close'),
      )
    }
    return live
  })
  // One whose time isn't up has no replay yet: the running classes stand in its place.
  const listed = day.filter(
    ({ startsAt, subject }) => startsAt > now() || startsAt + subject.minutes * minute <= now(),
  )
  // Early risers find a replay too.
  const midnight = dayjs(date).valueOf()
  const needsReplay = midnight <= now() && listed[0].status === 'upcoming'
  return needsReplay ? [classOf(subjects.neck, midnight, 'closed'), ...listed] : listed
}

const world = seeded(() => ({ classes: runningClasses(), planned: new Set<string>() }))

/** The programme always reaches a week ahead. */
export function allClasses() {
  const { classes, planned } = world()
  for (let ahead = 0; ahead <= daysAhead; ahead++) {
    const date = dayjs(now()).add(ahead, 'day').format('YYYY-MM-DD')
    if (!planned.has(date)) classes.push(...programmeOf(date))
    planned.add(date)
  }
  return classes
}

export const classWith = (id: string) =>
  allClasses().find((live) => live.id === id) ?? refuse('直播不存在或已下架')

export const isOnAir = ({ status }: LiveClass) => status === 'onAir' || status === 'away'
export const classesOnAir = () => allClasses().filter(isOnAir)

/** Those that are to come or over, the earliest first. */
export const classesOn = (date: string) =>
  allClasses()
    .filter((live) => !isOnAir(live) && dayjs(live.startsAt).format('YYYY-MM-DD') === date)
    .sort((a, b) => a.startsAt - b.startsAt)

const steps = {
  start: { from: ['upcoming'], to: 'onAir' },
  stepAway: { from: ['onAir'], to: 'away', command: 'SuspendLive' },
  comeBack: { from: ['away'], to: 'onAir', command: 'ContinueLive' },
  close: { from: ['onAir', 'away'], to: 'closed', command: 'CloseLive' },
  closeByStaff: { from: ['onAir', 'away'], to: 'closed', command: 'WebCloseLive' },
  closeByPlatform: { from: ['onAir', 'away'], to: 'closed', command: 'OfficialCloseLive' },
} satisfies Record<string, { from: Status[]; to: Status; command?: string }>
export type Step = keyof typeof steps

const mayMove = (live: LiveClass, step: Step) =>
  (steps[step].from as Status[]).includes(live.status)

export function move(live: LiveClass, name: Step, reason = '') {
  if (!mayMove(live, name)) refuse('直播当前的状态不能这样操作')
  const step = steps[name]
  live.status = step.to
  if ('command' in step) return commandRoom(live.groupId, step.command, { content: reason })
  seatMembers(live)
  const text = `您预约的直播课「${live.subject.theme}」开播了，一起来练吧。`
  for (const userId of live.reservedBy) sendTo(userId, 1, { category: 1100, text })
}

export function reserve(userId: string, live: LiveClass) {
  if (live.status !== 'upcoming') refuse('直播已开始或已结束，无法预约')
  if (!live.takesReservations) refuse('该直播无需预约')
  live.reservedBy.add(userId)
}
