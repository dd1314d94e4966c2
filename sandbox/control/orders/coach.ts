import { coaches, coachNamed, resting } from '../../world/booking/coaches'
import * as orders from '../../world/orders/orders'
import { takerOf } from '../../world/orders/published'
import { canHappen, limitOf, statusName, type StepName } from '../../world/orders/stages'
import { refuse } from '../../answer'
import { button } from '../../controls'

type Order = orders.Order

/**
 * What coaches do with orders, and time. Each act takes the order with the number given, else the
 * latest to which it can happen, of one user or of any, and answers what the user sees then.
 */
export const act =
  (fits: (order: Order) => boolean, happen: (order: Order) => void) =>
  (number?: string, userId?: string) => {
    const order = orders.latest(
      (one) =>
        fits(one) && (!number || one.number === number) && (!userId || one.userId === userId),
    )
    if (!order) return undefined
    happen(order)
    return `${order.course.name} ${statusName(order.kind, order.stage)}`
  }

const byCoach = (step: StepName) =>
  act(
    (order) => canHappen(order, step, 'coach'),
    (order) => orders.happen(order, step, 'coach'),
  )

/** A published order goes to a coach who fits, and is refused when nobody does. */
export const accept = act(
  (order) => canHappen(order, 'accept', 'coach'),
  (order) => orders.accept(order, order.coach ?? takerOf(order)),
)
export const prepare = byCoach('prepare')
export const start = byCoach('start')
export const pause = byCoach('pause')
export const resume = byCoach('resume')
export const finish = byCoach('finish')

/** The time is up in which the user had to pay, or a coach to accept, or of the lesson itself. */
export const timeOut = act(
  (order) => !!limitOf(order),
  (order) => orders.happen(order, limitOf(order)!.then, 'clock'),
)

/** A coach takes no orders for now. */
export const rest = (coachName = coaches[0].name) => void resting().add(coachNamed(coachName).id)

/** Why none of the user's orders could be moved. */
export function noneFits(userId: string): never {
  const [last] = orders.ordersOf(userId)
  const state = last && `，最近一单：${last.course.name} ${statusName(last.kind, last.stage)}`
  refuse(`没有处于这一步的订单${state ?? ''}`)
}

export const controls = Object.entries({
  教练接单: accept,
  准备就绪: prepare,
  开始上课: start,
  暂停线上课: pause,
  继续线上课: resume,
  下课: finish,
  订单时限已到: timeOut,
}).map(([label, hand]) =>
  button(label, ({ user }) => hand(undefined, user.id) ?? noneFits(user.id)),
)
