import {
  doorSave,
  onlineSave,
  siteSave,
  sjkbOrderSave,
  courseKind,
  type CourseInfo,
  type DoorOrder,
  type CourseKind,
} from '@/api/booking'
import type { Once } from '@/api/endpoint'
import type { GymChoice } from '@/api/gym'
import { bookingMode } from '@/api/order'
import type { OrderForm } from '@/features/booking/order/useLessonOrder'

/** An order that nothing is missing of. */
export interface Draft {
  form: OrderForm
  total: string
  info: CourseInfo
  courseId: string
  /** Empty: no coach was chosen, so the order goes out for any to take. */
  coachName: string
  /** When the lesson is over, "2026-01-31 09:30:00". */
  endTime: string
  /** 1 there is a lift, 2 there is none. */
  lift: 1 | 2
  /** Ids of the equipment at the place. */
  instruments: string[]
  gymInfo?: GymChoice
}

const personalInfo = {}

function placeDoorOrder(draft: Draft, once: Once<string>) {
  const { form, total, info, coachName, lift, instruments } = draft
  const { cityCode, latitude, longitude, startTime, userAddress, reservationRemark } = form
  const { couponId, couponPrice, measuredCardNo } = form
  const order: DoorOrder = {
    cityCode,
    latitude,
    longitude,
    startTime,
    userAddress,
    reservationRemark,
    reservationServiceId: info.id,
    reservationSex: 0,
    settingPrice: info.price,
    couponId,
    couponPrice,
    measuredCardNo,
    personalInfo,
  }
  if (!coachName) return doorSave({ ...order, homeLocationCityCode: cityCode }, once)
  const withCoach: DoorOrder = {
    ...form,
    ...order,
    // Only packages count their lessons.
    courseCount: undefined,
    orderMode: bookingMode.chosen,
    totalPrice: total,
    lift,
    instrument: instruments.join(','),
  }
  return doorSave(withCoach, once)
}

const placeOnlineOrder = ({ form, total, courseId, endTime }: Draft, once: Once<string>) =>
  onlineSave(
    {
      coachId: form.coachId,
      reservationServiceId: courseId,
      expectStartTime: form.startTime,
      expectEndTime: endTime,
      price: total,
      originalPrice: form.coursePrice,
      payChannelSource: 1,
      couponId: form.couponId,
    },
    once,
  )

const placeGymOrder = ({ form, total, courseId, endTime, gymInfo }: Draft, once: Once<string>) =>
  siteSave(
    {
      coachId: form.coachId,
      courseId,
      gymId: gymInfo!.id,
      roomId: gymInfo!.roomId,
      beginTime: form.startTime,
      endTime,
      cityCode: form.cityCode || undefined,
      areaPrice: gymInfo!.price,
      coursePrice: form.coursePrice,
      farePrice: form.farePrice || 0,
      price: total,
      notes: form.reservationRemark,
      couponId: form.couponId,
      personalInfo,
    },
    once,
  )

const placePackageOrder = ({ form, total, courseId }: Draft, once: Once<string>) =>
  sjkbOrderSave(
    {
      coachId: form.coachId,
      courseTypeId: courseId,
      price: form.coursePrice,
      actualPrice: total,
      totalPrice: total,
      remark: form.remark,
      classHour: form.courseCount,
      couponId: form.couponId,
      couponPrice: form.couponPrice,
      originalPrice: Number(total) + Number(form.couponPrice),
      originalCoursePrice: form.coursePrice,
      personalInfo,
    },
    once,
  )

/** Each answers the order's number. */
export const placeOrder: Record<CourseKind, (draft: Draft, once: Once<string>) => Promise<string>> =
  {
    [courseKind.door]: placeDoorOrder,
    [courseKind.online]: placeOnlineOrder,
    [courseKind.gym]: placeGymOrder,
    [courseKind.package]: placePackageOrder,
  }
