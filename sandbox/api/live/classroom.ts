import { orderKind } from '../../../src/api/order'
import * as api from '../../../src/api/order'
import { answer, refuse } from '../../answer'
import * as classroom from '../../world/live/classroom'
import { orderOfKind } from '../orders/detail'

const lessonOf = (userId: string, orderNumber: string) =>
  classroom.checkRoom(orderOfKind(orderKind.online, userId, orderNumber))

const lessonIn = (groupId: string, userId: string) =>
  classroom.lessonIn(groupId, userId) ?? refuse('教室不存在或已关闭')

answer(api.onlineRoom, ({ user, body }) => classroom.roomOf(lessonOf(user.id, body.orderNumber)))
answer(api.onlineEnter, ({ user, body }) => classroom.enter(lessonOf(user.id, body.orderNumber)))
answer(api.onlineStart, ({ user, body }) => void lessonOf(user.id, body.orderNumber))
// The room may have closed meanwhile.
answer(api.onlineLeave, ({ user, body }) =>
  classroom.leave(orderOfKind(orderKind.online, user.id, body.orderNumber)),
)

answer(api.chatPersonal, ({ user, body }) =>
  classroom.say(lessonIn(body.groupId, user.id), body.content),
)

answer(api.givePersonal, ({ user, query }) => {
  const order = lessonIn(query.groupId, user.id)
  if (order.number !== query.orderNo || order.coach!.id !== query.coachId) refuse('教室信息有误')
  classroom.give(order, query.giftId)
})
