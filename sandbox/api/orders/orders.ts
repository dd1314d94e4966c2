import {
  doorSave,
  gymsiteSave,
  onlineSave,
  siteSave,
  sjkbOrderSave,
} from '../../../src/api/booking'
import { getreminder } from '../../../src/api/order'
import { answer, refuse } from '../../answer'
import { placeOrder } from '../../world/orders/place'
import { reminders } from '../../world/orders/reminders'
import { doorWish } from './doorWish'

// Ordering. Each answers the order's number.

answer(doorSave, ({ user, body }) => {
  const { coachId, couponId, measuredCardNo: cardNo } = body
  // The way to it is paid to the coach, so it must be where the order says.
  if (coachId && !body.userAddressId) refuse('请选择上门地址')
  const wish = { ...doorWish(body), coachId, couponId, cardNo }
  // Published for any coach to take, it names only the course's price.
  return placeOrder(user.id, wish, ({ lesson, total }) =>
    body.coachId ? [body.totalPrice ?? '', total] : [body.settingPrice, lesson],
  ).number
})

answer(onlineSave, ({ user, body }) => {
  const { coachId, reservationServiceId: courseId, expectStartTime: startTime, couponId } = body
  const wish = { way: 'online', coachId, courseId, startTime, couponId } as const
  return placeOrder(user.id, wish, ({ total }) => [body.price, total]).number
})

answer(siteSave, ({ user, body }) => {
  const { coachId, courseId, gymId, roomId, beginTime: startTime, notes: remark, couponId } = body
  const wish = {
    way: 'free',
    coachId,
    courseId,
    gymId,
    roomId,
    startTime,
    remark,
    couponId,
  } as const
  return placeOrder(user.id, wish, ({ total }) => [body.price, total]).number
})

answer(gymsiteSave, ({ user, body }) => {
  const { coachId, courseId, notes: remark, couponId } = body
  const wish = { way: 'free', coachId, courseId, remark, couponId } as const
  return placeOrder(user.id, wish, ({ total }) => [body.price, total]).number
})

answer(sjkbOrderSave, ({ user, body }) => {
  const { coachId, courseTypeId: courseId, remark, couponId } = body
  const wish = { way: 'package', coachId, courseId, remark, couponId } as const
  return placeOrder(user.id, wish, ({ total }) => [body.totalPrice, total]).number
})

answer(getreminder, ({ query }) => ({ content: reminders[query.type] ?? reminders[1001] }))
