import {
  doorSave,
  gymsiteSave,
  onlineSave,
  siteSave,
  sjkbOrderSave,
} from '../../../src/api/booking'
import { getreminder } from '../../../src/api/order'
import { answer } from '../../answer'
import { placeOrder } from '../../world/orders/place'
import { reminders } from '../../world/orders/reminders'

// Ordering. Each answers the order's number.

answer(doorSave, ({ user, body }) => {
  const wish = {
    way: 'door',
    courseId: body.reservationServiceId,
    coachId: body.coachId,
    cityCode: body.cityCode,
    startTime: body.startTime,
    wantedSex: Number(body.reservationSex),
    door: {
      text: body.userAddress,
      addressId: body.userAddressId,
      hasLift: body.lift === 1,
      equipmentIds: body.instrument?.split(','),
      latitude: Number(body.latitude),
      longitude: Number(body.longitude),
    },
    remark: body.reservationRemark,
    couponId: body.couponId,
    cardNo: body.measuredCardNo,
  } as const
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
