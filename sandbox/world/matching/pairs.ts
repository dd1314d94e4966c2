/** Two partners, and what they share. */
import { createHmac, randomUUID } from 'node:crypto'
import dayjs from 'dayjs'
import type { SportTarget } from '../../../src/api/pairLink'
import type { ProjectTypeParent } from '../../../src/api/sport'
import { refuse } from '../../answer'
import { isStored } from '../../storage'
import { exists } from '../community/people'
import { dateOf } from '../sport/days'
import { allWorkouts, workoutWith } from '../sport/workouts'
import { newId, seeded } from '../state'
import { earlierPairs } from './seeds'

export interface Target {
  id: string
  /** The day on which it was set. */
  date: string
  sportType: ProjectTypeParent
  km: number
}

export interface Pair {
  id: string
  userIds: [string, string]
  /** Its first day. */
  since: string
  background: string
  targets: Target[]
}

const pairs = seeded(earlierPairs)

export const pairsOf = (userId: string) =>
  pairs().filter(({ userIds }) => userIds.includes(userId) && userIds.every(exists))

export const partnerIn = ({ userIds }: Pair, userId: string) => userIds.find((id) => id !== userId)!

export const pairBetween = (userId: string, other: string) =>
  pairsOf(userId).find((pair) => partnerIn(pair, userId) === other)

/** Somebody else's pair is refused in the same words as one that has ended. */
export const pairFor = (userId: string, id: string) =>
  pairsOf(userId).find((pair) => pair.id === id) ?? refuse('搭子关系不存在或已解除')

/** The first day is day 1. */
export const daysOf = ({ since }: Pair) => dayjs(dateOf()).diff(since, 'day') + 1

export function makePair(...userIds: [string, string]) {
  const pair: Pair = { id: newId(), userIds, since: dateOf(), background: '', targets: [] }
  pairs().unshift(pair)
  return pair
}

export const endPair = (pair: Pair) => void pairs().splice(pairs().indexOf(pair), 1)

export function setBackground(pair: Pair, background: string) {
  if (!isStored(background)) refuse('背景图片无效，请重新上传')
  pair.background = background
}

function checked({ sportType, sportValue }: SportTarget) {
  const km = Math.round(Number(sportValue) * 100) / 100
  if (!(km > 0)) refuse('请输入大于0的目标距离')
  if (km > 1000) refuse('目标距离不能超过1000公里')
  return { sportType, km }
}

export const addTarget = (pair: Pair, sent: SportTarget) =>
  void pair.targets.push({ ...checked(sent), id: newId(), date: dateOf() })

function targetFor(userId: string, id: string) {
  for (const pair of pairsOf(userId)) {
    const target = pair.targets.find((known) => known.id === id)
    if (target) return { pair, target }
  }
  return refuse('目标不存在或已被删除')
}

export const editTarget = (userId: string, id: string, sent: SportTarget) =>
  void Object.assign(targetFor(userId, id).target, checked(sent))

export function removeTarget(userId: string, id: string) {
  const { pair, target } = targetFor(userId, id)
  pair.targets.splice(pair.targets.indexOf(target), 1)
}

export function checkPartners(userId: string, others: string[]) {
  if (others.some((other) => other !== userId && !pairBetween(userId, other))) {
    refuse('只能查看搭子的运动记录')
  }
}

const secret = randomUUID()

/**
 * Whoever knows a record's id may see its way, which may begin at a door. Partners know the other's by
 * this one.
 */
export const partnersIdOf = (id: string) => createHmac('sha1', secret).update(id).digest('hex')

export const workoutForPartners = (id: string) =>
  allWorkouts().find((workout) => partnersIdOf(workout.id) === id)

/** By user and workout. */
const cheers = seeded(() => new Set<string>())

export const likesWorkout = (userId: string, id: string) => cheers().has(`${userId} ${id}`)

export function toggleWorkoutLike(userId: string, likedId: string) {
  const { id, userId: owner } = workoutForPartners(likedId) ?? workoutWith(likedId)
  checkPartners(userId, [owner])
  if (!cheers().delete(`${userId} ${id}`)) cheers().add(`${userId} ${id}`)
}
