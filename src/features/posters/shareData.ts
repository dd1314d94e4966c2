import {
  getCoachShare,
  shareCopy,
  type OrderShare,
  type SharedLesson,
  type SharedMotion,
} from '@/api/home'
import type { Numeric } from '@/api/model'
import { shortened } from '@/common/shortened'
import { answered } from '@/host/failure'

/** What posters show. */
export interface ShareData {
  /** The line under or in place of the title. */
  text?: string
  userName?: string
  userAvatar?: string
  /** Of the lesson, in minutes. */
  duration?: number
  trainingExercises?: string
  /** The user's private lessons, shown as the lesson's ordinal. */
  orderCount?: Numeric
  list?: SharedLesson[]
  motionList?: SharedMotion[]
  /** In km, since the first workout. */
  totalDistance?: Numeric
  /** In kcal. */
  totalDissipations?: Numeric
  /** 1: one lesson with a coach. */
  type?: number
}

export const getCopy = () => shareCopy().then(answered)

export function ofLesson(order: OrderShare): ShareData {
  const { userName, userAvatar, orderCount, courseTypeName, dissipations, endTime: time } = order
  return { userName, userAvatar, orderCount, list: [{ courseTypeName, dissipations, time }] }
}

const longestActions = 36

export const cutActions = (actions?: string | null) => shortened(actions ?? '', longestActions)

/** A finished lesson with a coach. */
export async function getOrderShare(orderNumber: string): Promise<ShareData> {
  const text = await getCopy()
  const order = await getCoachShare({ params: { orderNumber } }).then(answered)
  const trainingExercises = cutActions(order.trainingExercises)
  return { ...ofLesson(order), text, duration: order.duration, trainingExercises }
}
