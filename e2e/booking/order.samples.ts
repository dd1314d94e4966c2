import { coupons } from '../../sandbox/control/rewards/coupons.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { courseNamed, type CourseName } from '../../sandbox/world/booking/courses.ts'
import { courseKind, type CourseKind } from '../../src/api/booking'
import { from, over, type Samples } from '../samples.ts'

export const order = 'subPackages/coachOrUser/freeCreateOrder'

export function lesson(coachName: string, course: CourseName) {
  return { coachId: coachNamed(coachName).id, coachName, courseId: courseNamed(course).id }
}
const atHome = lesson('林知远', '上门减脂塑形')
const atGym = lesson('林知远', '增肌力量私教')
/** Count cards are sold for it. */
const byCard = lesson('沈若溪', '产后恢复训练')

/** An order page takes its course from the page below, and its city from the coach's homepage. */
export function ordering(wish: typeof atHome, courseType: CourseKind) {
  const query = { ...wish, courseType }
  const course = over(['subPackages/coachOrUser/detail', { id: wish.coachId }], {
    query: { ...query, id: wish.courseId },
  })
  return over(['subPackages/course/courseDetail', course], { query })
}

export default {
  [order]: () => ordering(atHome, courseKind.door),
  'subPackages/coachOrUser/gymCreateOrder': () => ordering(atGym, courseKind.gym),
  'subPackages/coachOrUser/bookTime1': () => over(order, { query: { ...atHome, type: 1 } }),
  'subPackages/coachOrUser/addgym': () => over([order, ordering(atGym, courseKind.gym)]),
  'subPackages/coachOrUser/addroom': () => from('subPackages/coachOrUser/addgym', '归巢运动空间'),
  'subPackages/coupon/couponList': (user) => {
    coupons(3, user.phone)
    return over(order)
  },
  'subPackages/cards/list': () => over([order, ordering(byCard, courseKind.door)]),
  'subPackages/order/orders/coachList': () => over('subPackages/order/orders/field'),
} satisfies Samples
