import { latestOfflineOrder, type LatestOfflineOrder } from '@/api/background'
import { directRequest } from '@/config/request'
import { playOnce } from '@/host/audio'
import { ignoreFailure } from '@/host/failure'
import { appPic } from '@/settings'
import { dayjs } from './beijing'
import { userId } from './profile'
import { clockBehind } from './systemTime'

/**
 * Follows the lesson that the user takes anywhere but online, and says when half of it is over and
 * when ten minutes are left.
 */

type Timer = ReturnType<typeof setInterval>

let poll: Timer | undefined
let countdown: Timer | undefined
let latest: LatestOfflineOrder | null | undefined
let order: LatestOfflineOrder | undefined
/** Seconds of the lesson that are left. */
let left = 0

export function listenOrderMethods() {
  clearInterval(poll)
  poll = setInterval(ask, 5000)
  ask()
}

/** The lesson that ran when the backend was last asked. */
export const latestLesson = () => latest

const ask = () => void (userId() && getOrderInfo())

/** Asks for the lesson that runs now. No answer changes nothing. */
export async function getOrderInfo() {
  const reply = await directRequest('GET', latestOfflineOrder.path).catch(ignoreFailure)
  if (!reply || !poll) return
  latest = reply.data?.data as LatestOfflineOrder | null | undefined
  if (!latest?.orderNumber) return offOrder()
  // Lessons of this kind are not counted down.
  if (latest.orderNumber.startsWith('SMDD')) return
  if (latest.orderNumber !== order?.orderNumber) left = secondsLeft(latest)
  order = latest
  startListenOrder()
}

/** By the phone's own clock, which may be off. NaN where the lesson's start can't be read. */
export const plannedEnd = ({ duration, realityStartTime }: LatestOfflineOrder) =>
  dayjs(realityStartTime).valueOf() + duration * 60_000 - clockBehind()

const secondsLeft = (lesson: LatestOfflineOrder) =>
  Math.round((plannedEnd(lesson) - Date.now()) / 1000)

/** Counts the rest of the lesson. */
export function startListenOrder() {
  countdown ??= setInterval(count, 1000)
}

function count() {
  const before = left
  left = secondsLeft(order!)
  if (!userId() || !(left > 0)) return offOrder()
  const half = order!.duration * 30
  // The clock may skip a second; what was passed last is what is true now.
  const passed = [half, 600].filter((mark) => before > mark && left <= mark)
  if (!passed.length) return
  const sound = Math.min(...passed) === half ? 'userOrder1' : 'userOrder2'
  playOnce(appPic(`order/${sound}.mp3`))
}

export function offOrder() {
  clearInterval(countdown)
  countdown = undefined
  order = undefined
}

/** The app ends. */
export function goOut() {
  offOrder()
  clearInterval(poll)
  poll = undefined
}
