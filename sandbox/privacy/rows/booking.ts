import { addressFor } from '../../../src/api/address'
import * as api from '../../../src/api/booking'
import { saveDoorOrders } from '../../../src/api/order'
import { addressesOfType, saveAddress } from '../../world/account/addresses'
import { coaches, priceOf } from '../../world/booking/coaches'
import { courseNamed, type CourseName } from '../../world/booking/courses'
import { gymsFor, roomsFor } from '../../world/booking/gyms'
import { slotDays } from '../../world/booking/slots'
import { fareBetween, totalPrice } from '../../world/orders/price'
import { couponsFor, trialOf } from '../../world/rewards/coupons'
import { cardsOf } from '../../world/wallet/countCards'
import { owner, row } from '../row'

/** Orders that a stranger would place with the owner's coupon, card or address. */

const freeTime = (whose: string[], minutes: number) =>
  slotDays(whose, minutes)
    .flatMap(({ selectOptions }) => selectOptions)
    .findLast(({ isSelect }) => !isSelect)!.value

function order(name: CourseName, using: 'coupon' | 'card' | 'address' | 'coupon at a gym') {
  const course = courseNamed(name)
  const coach = coaches.find((one) => one.courses.includes(course))!
  const { latitude, longitude, district } = coach
  const [gym] = using === 'coupon at a gym' ? gymsFor(district.code, course) : []
  const room = gym && roomsFor(gym, course)[0]
  const coupon = couponsFor(owner, course, district.code, coach).find(
    ({ id }) => using.startsWith('coupon') && id !== trialOf(owner, course)?.id,
  )
  const { total } = totalPrice({
    lesson: priceOf(course, coach),
    lessons: course.lessons,
    room: room?.price,
    fare: gym && fareBetween(coach, gym).price,
    coupon,
    hasCard: using === 'card',
  })
  const time = freeTime(room ? [coach.id, room.id] : [coach.id], course.minutes)
  return {
    ...{ coachId: coach.id, cityCode: district.code, latitude, longitude },
    ...{ courseId: course.id, courseTypeId: course.id, reservationServiceId: course.id },
    ...{ startTime: time, beginTime: time, expectStartTime: time },
    ...{ price: total, totalPrice: total, settingPrice: priceOf(course) },
    gymId: gym?.id,
    roomId: room?.id,
    couponId: coupon?.id,
    measuredCardNo: using === 'card' ? cardsOf(owner)[0].cardNo : null,
    userAddressId: using === 'address' ? addressesOfType(owner, addressFor.coach)[0].id : undefined,
  }
}

/** To the asker's own door, beside the coach's. */
const ownDoor = (name: CourseName, using: 'coupon' | 'card') => () => (asker: string) => {
  const sent = order(name, using)
  const { latitude, longitude } = sent
  const door = {
    ...addressesOfType(owner, addressFor.coach)[0],
    id: undefined,
    latitude,
    longitude,
  }
  return { ...sent, userAddressId: saveAddress(asker, door)!.id }
}

export const rows = [
  row(api.doorSave, ownDoor('上门增肌力量', 'coupon')),
  row(api.doorSave, ownDoor('产后恢复训练', 'card')),
  row(api.doorSave, () => order('上门增肌力量', 'address')),
  row(saveDoorOrders, () => order('上门增肌力量', 'address')),
  row(api.onlineSave, () => order('线上瑜伽私教', 'coupon')),
  row(api.gymsiteSave, () => order('增肌力量私教', 'coupon')),
  row(api.siteSave, () => order('增肌力量私教', 'coupon at a gym')),
  row(api.sjkbOrderSave, () => order('力量进阶课包', 'coupon')),
]
