import dayjs from 'dayjs'
import { refuse } from '../../answer'
import type { Point } from '../shell/regions'
import { now, seeded } from '../state'
import { isLikedBy, setLiked, type Like } from './likes'
import { exists } from './people'
import { squareFeed } from './posts'
import { earlierCircles } from './seeds/circles'

export { circleCategories } from './seeds/circles'

/** An announcement. It stays its writer's when the circle changes hands. */
export interface Activity {
  id: string
  writerId: string
  content: string
  at: number
}

export interface ClockIn {
  userId: string
  /** "2026-01-31" */
  day: string
}

/** A group of people with a shared aim. Its group in the chat has the same id. */
export interface Circle extends Point {
  id: string
  subject: string
  description: string
  categoryId: string
  pictures: string[]
  ownerId: string
  /** The owner first. */
  memberIds: string[]
  mostMembers: number
  /** Joining takes this code. Empty: anybody may. */
  cipher: string
  address: string
  /** Of the district. */
  cityCode: string
  cityName: string
  at: number
  likes: Like[]
  /** The newest first. */
  activities: Activity[]
  /** Also of those who left: coming back earns no second one on the same day. */
  clockIns: ClockIn[]
}

const circles = seeded(() => new Set(earlierCircles()))

export const keepCircle = (circle: Circle) => void circles().add(circle)
export const dropCircle = (circle: Circle) => void circles().delete(circle)

/** The newest first. */
export const allCircles = () =>
  [...circles()].filter(({ ownerId }) => exists(ownerId)).sort((a, b) => b.at - a.at)

export const circleWith = (id: string) =>
  allCircles().find((circle) => circle.id === id) ?? refuse('该圈子不存在')

export const membersOf = ({ memberIds }: Circle) => memberIds.filter(exists)

export const isMember = (userId: string, { memberIds }: Circle) => memberIds.includes(userId)

/** For what only a member may do. */
export function joinedCircle(userId: string, id: string) {
  const circle = circleWith(id)
  return isMember(userId, circle) ? circle : refuse('您未加入该圈子')
}

/** For what only the owner may do. */
export function ownCircle(userId: string, id: string) {
  const circle = circleWith(id)
  return circle.ownerId === userId ? circle : refuse('只有圈主可以进行此操作')
}

/** The user's own first. */
export const circlesOf = (userId: string) =>
  allCircles()
    .filter((circle) => isMember(userId, circle))
    .sort((a, b) => Number(b.ownerId === userId) - Number(a.ownerId === userId))

export function toggleCircleLike(userId: string, circleId: string) {
  const circle = circleWith(circleId)
  setLiked(userId, circle, !isLikedBy(userId, circle))
}

// What members see of each other. A visitor finds all of it empty.

export const postsIn = (viewerId: string, circle: Circle) =>
  isMember(viewerId, circle)
    ? squareFeed(viewerId).filter(({ authorId }) => isMember(authorId, circle))
    : []

export const activitiesIn = (viewerId: string, circle: Circle) =>
  isMember(viewerId, circle) ? circle.activities : []

/** The members who have clocked in this month, the most often first. */
export function rankingIn(viewerId: string, circle: Circle) {
  if (!isMember(viewerId, circle)) return []
  const ofMonth = circle.clockIns.filter(({ day }) => dayjs(day).isSame(now(), 'month'))
  return membersOf(circle)
    .map((userId) => ({ userId, count: ofMonth.filter((one) => one.userId === userId).length }))
    .filter(({ count }) => count > 0)
    .sort((a, b) => b.count - a.count)
}

// Clocking in

const today = () => dayjs(now()).format('YYYY-MM-DD')

export const hasClockedIn = (userId: string, { clockIns }: Circle) =>
  clockIns.some((one) => one.userId === userId && one.day === today())

export function clockIn(userId: string, circleId: string) {
  const circle = joinedCircle(userId, circleId)
  if (hasClockedIn(userId, circle)) refuse('今天已经打过卡了')
  circle.clockIns.push({ userId, day: today() })
}
