import { male } from '../../../src/api/model'
import { orderKind, type OnlineClassRoom } from '../../../src/api/order'
import { refuse } from '../../answer'
import { streamOf } from '../../streams'
import { commandRoom, keepDoors, sayInRoom } from '../messages/chatRooms'
import { secondsLeft } from '../orders/lessons'
import { onStep, ordersOf, type Order } from '../orders/orders'
import { statuses, type Stage, type StepName } from '../orders/stages'
import { later, seeded } from '../state'
import { payGift, speakerOf } from './gifts'
import { subjects } from './programme'
import { checkLine } from './room'

/** The room of an online lesson. Where the lesson stands is its order's stage, and nothing else. */

const opened: Stage[] = ['ready', 'running', 'paused', 'finished']
export const hasRoom = ({ kind, stage }: Order) =>
  kind === orderKind.online && opened.includes(stage)

export function checkRoom(order: Order) {
  if (hasRoom(order)) return order
  return refuse(
    ['unpaid', 'paid', 'accepted'].includes(order.stage) ? '教室还未开放' : '教室已关闭',
  )
}

const groupOf = ({ number }: Order) => `lesson-${number}`

/** Another user's room is none to this one. */
export const lessonIn = (groupId: string, userId: string) =>
  ordersOf(userId).find((order) => hasRoom(order) && groupOf(order) === groupId)

keepDoors((room, userId) => lessonIn(room, userId) && true)

export const command = (order: Order, name: string, content = '') =>
  commandRoom(groupOf(order), name, { userId: order.userId, content })

const commandOf: [StepName, string][] = [
  ['start', 'CoachContinueCourse'],
  ['pause', 'CoachPauseCourse'],
  ['resume', 'CoachContinueCourse'],
  ['finish', 'FinshCourse'],
]
for (const [step, name] of commandOf)
  onStep(step, (order) => hasRoom(order) && command(order, name))

function clipOf({ course, coach }: Order) {
  const isMan = coach!.sex === male
  if (course.sport === 'yoga') return isMan ? 'warrior-m-live' : subjects.flow.clip
  return (isMan ? subjects.burn : subjects.dance).clip
}

export const roomOf = (order: Order): OnlineClassRoom => ({
  state: statuses[2][order.stage]!,
  pullUrl: streamOf(clipOf(order)),
  pushUrl: `rtmp://push.sandbox.invalid/lessons/${order.number}`,
  groupId: groupOf(order),
  coachId: order.coach!.id,
  userId: order.userId,
  timeRemainingSeconds: secondsLeft(order),
})

export function coachSays(order: Order, text: string) {
  const { id, name, level } = order.coach!
  sayInRoom(groupOf(order), { userId: id, userNickname: `${name}教练`, userLevel: level }, text)
}

/** The lessons whose user is in the room. */
const attended = seeded(() => new Set<Order>())
export const isAttended = (order: Order) => attended().has(order)

const greetings: Partial<Record<Stage, string>> = {
  ready: '你好呀，架好手机我们就开始',
  running: '往后站一点，让我看到全身',
  paused: '先喝口水，我们稍后继续',
}

export function enter(order: Order) {
  if (isAttended(order)) return
  attended().add(order)
  command(order, 'EnterLiveRemind')
  later(2000, () => {
    const greeting = greetings[order.stage]
    if (greeting && isAttended(order)) coachSays(order, greeting)
  })
}

export function leave(order: Order) {
  if (attended().delete(order)) command(order, 'LeaveLiveRemind')
}

export function say(order: Order, text: string) {
  checkLine(text)
  sayInRoom(groupOf(order), speakerOf(order.userId), text)
}

export function give(order: Order, giftId: string) {
  const { name } = payGift(order.userId, giftId, order.coach!, '线上私教送礼物')
  coachSays(order, `谢谢你送的${name}！`)
}
