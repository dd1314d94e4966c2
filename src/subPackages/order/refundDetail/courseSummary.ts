import type { Numeric } from '@/api/model'
import { getDoor, getPrivateDeta, getSiteDeta, onlineorderDetail, orderKind } from '@/api/order'
import type { DoorOrderDetail, OrderKind } from '@/api/order'
import { answered } from '@/host/failure'

export interface CourseSummary {
  cover: string
  name: string
  description: string
  /** In minutes. */
  duration: number
  price: Numeric
}

type Lesson = Pick<
  DoorOrderDetail,
  'cover' | 'courseTypeName' | 'courseContent' | 'duration' | 'coursePrice'
>

const summary = (lesson: Lesson): CourseSummary => ({
  cover: lesson.cover,
  name: lesson.courseTypeName,
  description: lesson.courseContent,
  duration: lesson.duration,
  price: lesson.coursePrice,
})

/** Each kind of order tells of its course in its own detail. */
export const courseOf: Record<OrderKind, (orderNumber: string) => Promise<CourseSummary>> = {
  [orderKind.door]: (orderNumber) =>
    getDoor({ params: { orderNumber } }).then(answered).then(summary),
  [orderKind.gym]: (orderNumber) =>
    getSiteDeta({ params: { orderNumber, latitude: '', longitude: '' } })
      .then(answered)
      .then(summary),
  async 4(orderNumber) {
    const order = await getPrivateDeta({ params: { orderNumber } }).then(answered)
    return summary({ ...order, coursePrice: order.totalPrice })
  },
  async 2(orderNum) {
    const { personalOnlineLiveVo: lesson } = await onlineorderDetail({ orderNum }).then(answered)
    const { cover, courseName, courseIntro, courseDuration, price } = lesson
    return { cover, name: courseName, description: courseIntro, duration: courseDuration, price }
  },
}
