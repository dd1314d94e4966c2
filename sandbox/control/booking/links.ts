import { links } from '../../links'
import { coachNamed } from '../../world/booking/coaches'
import { courseNamed } from '../../world/booking/courses'

const { id: coachId, name: coachName } = coachNamed('林知远')
const { id } = courseNamed('增肌力量私教')
const atGym = { coachId, coachName, courseType: 3 } as const

export const controls = [
  links({
    上门下单: 'subPackages/order/orders/door',
    线上下单: 'subPackages/order/orders/online',
    // The form takes its course from the page below.
    '到店下单 1：课程': ['subPackages/course/courseDetail', () => ({ ...atGym, id })],
    '到店下单 2：选健身房': [
      'subPackages/coachOrUser/freeCreateOrder',
      () => ({ ...atGym, courseId: id }),
    ],
  }),
]
