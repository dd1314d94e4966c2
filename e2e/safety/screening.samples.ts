import type { Account } from '../../sandbox/world/account/accounts.ts'
import { happen, keep } from '../../sandbox/world/orders/orders.ts'
import { pastOrder } from '../../sandbox/world/orders/past.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { bodyOf, writeBody, writeTraining } from '../../sandbox/world/safety/coachRecords.ts'
import { earlierLessons } from '../../sandbox/world/safety/earlierLessons.ts'
import { saveScreening, startScreened } from '../../sandbox/world/safety/screenings.ts'
import { sampleOrder } from '../orders/sampleOrder.ts'
import { over, type Samples } from '../samples.ts'

/** A lesson with its screening and all that the coach writes down afterwards. */
function takeLesson(userId: string) {
  const coach = coachNamed('林知远')
  const order = keep(pastOrder({ userId, course: '上门增肌力量', coach, stage: 'ready' }))
  const answers = [1, 2, 3, 4, 5, 6, 7].map((questionSeq) => ({
    questionSeq,
    yesNo: false,
    response: '',
  }))
  saveScreening(order, answers, '')
  startScreened(order)
  happen(order, 'finish', 'coach')
  writeTraining(order)
  writeBody(order)
  return order
}

const earlier = ({ id }: Account) => earlierLessons().filter(({ userId }) => userId === id)
const lesson = (user: Account, place: number) => ({
  orderNumber: (earlier(user).at(place) ?? takeLesson(user.id)).number,
})

export default {
  'subPackages/order/evaluation': (user) => ({
    type: 1,
    orderNumber: sampleOrder(user.id, 'door', 'ready').number,
  }),
  'subPackages/order/evaluation1': () => over('subPackages/order/evaluation'),
  'subPackages/order/lookResult/evaluation': (user) => lesson(user, 0),
  'subPackages/order/lookResult/evaluation1': (user) => lesson(user, 1),
  'subPackages/order/suggestIndex': (user) => lesson(user, -1),
  'subPackages/order/bodyMsg': (user) => ({
    orderNo: (earlier(user).find(bodyOf) ?? takeLesson(user.id)).number,
  }),
  'subPackages/order/report': (user) => ({ ...lesson(user, -1), type: 1 }),
} satisfies Samples
