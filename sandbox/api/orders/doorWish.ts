import type { DoorOrder } from '../../../src/api/booking'
import type { DoorGrabOrder } from '../../../src/api/order'
import type { Wish } from '../../world/orders/place'
import { pointIn } from '../../world/shell/regions'

/** What every order for a lesson at the user's door tells, with a coach or without. */
export const doorWish = (body: DoorOrder | DoorGrabOrder): Wish => ({
  way: 'door',
  courseId: body.reservationServiceId,
  cityCode: body.cityCode,
  startTime: body.startTime,
  wantedSex: Number(body.reservationSex),
  door: {
    text: body.userAddress,
    addressId: body.userAddressId,
    hasLift: body.lift === 1,
    equipmentIds: body.instrument?.split(','),
    place: pointIn(body),
  },
  remark: body.reservationRemark,
})
