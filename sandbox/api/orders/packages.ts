import { classList, recordList, refundedPackage, refundOrder } from '../../../src/api/lessons'
import { getPrivateDeta, orderKind, type PackageOrderDetail } from '../../../src/api/order'
import { answer, page } from '../../answer'
import * as packages from '../../world/orders/packages'
import { timeText } from '../../world/state'
import { coachOf, lessonDetail, orderOfKind } from './detail'

answer(getPrivateDeta, ({ user, query }): PackageOrderDetail => {
  const order = orderOfKind(orderKind.package, user.id, query.orderNumber)
  const { lesson, lessons, total } = order.price
  const detail = lessonDetail(order)
  return {
    ...detail,
    fullAddressName: '',
    price: lesson.toFixed(2),
    classHour: lessons,
    originalPrice: (lesson * lessons).toFixed(2),
    totalPrice: total.toFixed(2),
    remark: order.remark,
    list: detail.list.map(({ title, name, date }) => ({
      remark: title,
      userName: name,
      createTime: date,
    })),
  }
})

answer(classList, ({ user, query }) =>
  page(
    packages.packagesOf(user.id).map((pack) => ({
      id: pack.number,
      coachAvatar: coachOf(pack).coachAvatar,
      coachName: coachOf(pack).coachName,
      courseTypeName: pack.course.name,
      remainingClassHours: packages.lessonsLeft(pack),
      classHour: pack.price.lessons,
      status: packages.isRefunded(pack) ? refundedPackage : 1,
      sourceType: packages.isGift(pack) ? 2 : 1,
    })),
    query,
  ),
)

answer(recordList, ({ user, query }) =>
  page(
    packages.lessonsOf(packages.packageOf(user.id, query.userLessonsId)).map((lesson) => ({
      courseName: lesson.course.name,
      orderNumber: lesson.number,
      startTime: timeText(lesson.history[0].at),
    })),
    query,
  ),
)

answer(refundOrder, ({ user, body }) => ({
  code: packages.refundPackage(packages.packageOf(user.id, body.userLessonsId)) ? 1 : 2,
}))
