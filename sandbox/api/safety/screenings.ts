import {
  getResponse,
  saveResponse,
  startLessons,
  startLessonsite,
  orderKind,
} from '../../../src/api/order'
import { answer } from '../../answer'
import { orderOf } from '../../world/orders/orders'
import { saveScreening, screeningOf, startScreened } from '../../world/safety/screenings'
import { orderOfKind } from '../orders/detail'

answer(saveResponse, ({ user, body }) =>
  saveScreening(orderOf(user.id, body.orderNumber), body.response, body.signature ?? ''),
)

answer(startLessons, ({ user, body }) =>
  startScreened(orderOfKind(orderKind.door, user.id, body.orderNumber)),
)
answer(startLessonsite, ({ user, body }) =>
  startScreened(orderOfKind(orderKind.gym, user.id, body.orderNumber)),
)

/** Who names no version gets the older form only, and who names one the newer. */
answer(getResponse, ({ user, query }) => {
  const screening = screeningOf(orderOf(user.id, query.order))
  if (!screening || Boolean(screening.isOlder) === Boolean(query.version)) return null
  return { response: screening.response, signature: screening.signature }
})
