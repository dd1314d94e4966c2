import { coverOf } from '../booking/courses'
import { onStep, type Order } from '../orders/orders'
import { send } from './chat'
import { addressed, askForFitnessInfo, orderAgain } from './chatCards'

/** What an order writes into the chat of its user and its coach. */

export const offerAgain = ({ course, coach, minutes, price, kind }: Order) =>
  orderAgain({
    cover: coverOf(course),
    serviceName: course.name,
    duration: minutes,
    price: price.lesson,
    courseId: course.id,
    coachId: coach!.id,
    type: kind,
  })

/** A published order that nobody took has no chat. */
function post(order: Order, card: (order: Order) => ReturnType<typeof orderAgain>) {
  if (order.coach) send(order.coach.id, addressed(card(order), order.coach.id, order.userId))
}

onStep('accept', (order) => post(order, ({ number }) => askForFitnessInfo(number)))
onStep('cancel', (order, by) => by === 'clock' && post(order, offerAgain))
