import type { FitnessProfile } from '../../../src/api/order'
import { sentState } from '../../../src/host/im/message'
import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { send } from '../messages/chat'
import { addressed, chatUser, fitnessInfo } from '../messages/chatCards'
import { orderOf } from '../orders/orders'
import { newId, seeded } from '../state'
import { earlierLessons } from './earlierLessons'
import { demoFitness, fitnessOf } from './fitness'

/** A fitness profile as it was when its owner sent it. */
export interface SentProfile {
  id: string
  from: string
  to: string
  /** Empty: it was sent for no order. */
  orderNumber: string
  profile: FitnessProfile
}

/** The latest first. */
const sent = seeded(() =>
  earlierLessons()
    // At the first lesson there was no profile yet.
    .slice(1)
    .reverse()
    .map(({ number, coach }): SentProfile => ({
      id: newId(),
      from: demoUser.id,
      to: coach!.id,
      orderNumber: number,
      profile: demoFitness,
    })),
)

/** The latest of those that the reader sent or was sent. */
export const sentProfile = (readerId: string, fits: (one: SentProfile) => boolean) =>
  sent().find((one) => (one.from === readerId || one.to === readerId) && fits(one))

/** Keeps the user's profile as it is now, and puts its card into their chat with the other. */
export function sendProfile(from: string, to: string, orderNumber = '') {
  const profile = fitnessOf(from) ?? refuse('请先填写课前健身信息')
  if (to === from || !chatUser(to).name) refuse('教练不存在')
  if (orderNumber) orderOf(from, orderNumber)
  const id = newId()
  const { sentStatus } = send(from, addressed(fitnessInfo(id), from, to))
  if (sentStatus !== sentState.sent) refuse('对方暂时无法接收你的消息')
  sent().unshift({ id, from, to, orderNumber, profile })
  return id
}
