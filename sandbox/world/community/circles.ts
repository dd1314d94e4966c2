import { refuse } from '../../answer'
import type { Point } from '../shell/regions'
import { newId, now, seeded } from '../state'
import type { Like } from './likes'
import { exists } from './people'
import { earlierCircles } from './seeds/circles'

export { circleCategories } from './seeds/circles'

/** An announcement of the owner. */
export interface Activity {
  id: string
  content: string
  at: number
}

/** A group of people with a shared aim. */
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
  /** Its group in the chat. */
  groupChat: string
  address: string
  /** Of the district. */
  cityCode: string
  cityName: string
  at: number
  likes: Like[]
  /** The newest first. */
  activities: Activity[]
}

const circles = seeded(earlierCircles)

/** The newest first. */
export const allCircles = () => circles().filter(({ ownerId }) => exists(ownerId))

export const circleWith = (id: string) =>
  allCircles().find((circle) => circle.id === id) ?? refuse('圈子不存在或已解散')

export const circleOfChat = (groupChat: string) =>
  allCircles().find((circle) => circle.groupChat === groupChat)

export const membersOf = ({ memberIds }: Circle) => memberIds.filter(exists)

export function toggleCircleLike(userId: string, circleId: string) {
  const { likes } = circleWith(circleId)
  const known = likes.findIndex((like) => like.userId === userId)
  if (known >= 0) likes.splice(known, 1)
  else likes.push({ id: newId(), userId, at: now(), read: true })
}
