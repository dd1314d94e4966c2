import { orderKind } from '../../../src/api/order'
import * as booking from '../../../src/api/booking'
import { informSave } from '../../../src/api/community'
import { getEvaluate, saveCommon } from '../../../src/api/evaluation'
import { getCoachShare, getShareOrderSInfo } from '../../../src/api/home'
import { recordList, refundOrder } from '../../../src/api/lessons'
import * as api from '../../../src/api/order'
import * as pay from '../../../src/api/pay'
import { coachNamed } from '../../world/booking/coaches'
import { gifts } from '../../world/live/gifts'
import { enter, roomOf } from '../../world/live/classroom'
import { faces, forms } from '../../world/orders/evaluationForms'
import { keep, ordersOf, type Order } from '../../world/orders/orders'
import { pastOrder } from '../../world/orders/past'
import type { Stage } from '../../world/orders/stages'
import { owner, row } from '../row'

const sold = {
  door: { course: '上门增肌力量', coach: coachNamed('林知远') },
  online: { course: '线上瑜伽私教', coach: coachNamed('沈若溪') },
  gym: { course: '增肌力量私教', coach: coachNamed('程屿'), atGym: true },
  package: { course: '力量进阶课包', coach: coachNamed('魏长风') },
} as const
type Way = keyof typeof sold

export const orderAt = (way: Way, stage: Stage) =>
  keep(pastOrder({ userId: owner, stage, ...sold[way] }))

/** Under each of the names that the backend has for an order's number. */
export const named = ({ number }: Order) => ({
  orderNumber: number,
  orderNo: number,
  orderNum: number,
  order: number,
  outTradeNo: number,
  parentId: number,
  serviceId: number,
  userLessonsId: number,
})
const one =
  (way: Way, stage: Stage, more = {}) =>
  () => ({ ...named(orderAt(way, stage)), ...more })
const seeded = (fits: (order: Order) => boolean) => () => named(ordersOf(owner).find(fits)!)

const cancelling = { cancelReason: '临时有事', isTimeValidate: false }
const answers = forms[1]!.map(({ answerList }) => answerList[0])
const scored = {
  type: 1,
  wholeEvaluate: faces[0].valueType,
  list: answers.map(({ id }) => ({ answerId: id })),
  score: answers.reduce((sum, { score }) => sum + score, faces[0].score),
}

function classroom() {
  const order = orderAt('online', 'running')
  enter(order)
  return { ...named(order), ...roomOf(order), content: '教练好', giftId: gifts[0].id }
}

export const rows = [
  row(api.getDoor, one('door', 'accepted')),
  row(api.onlineorderDetail, one('online', 'accepted')),
  row(api.getSiteDeta, one('gym', 'accepted')),
  row(api.getCodeEnd, one('gym', 'accepted')),
  row(api.delOrder, one('door', 'evaluated')),
  row(api.userEndLessons, one('door', 'running')),
  row(api.userFieldEndLessons, one('gym', 'running')),

  row(api.getPrivateDeta, one('package', 'paid')),
  row(booking.packageInfo, one('package', 'paid')),
  row(booking.courseDetailSJKBNew, one('package', 'paid')),
  row(refundOrder, one('package', 'paid')),
  row(
    recordList,
    seeded(({ kind }) => kind === orderKind.package),
  ),

  row(pay.toPay, one('door', 'unpaid')),
  row(pay.payOrderCheck, one('door', 'unpaid')),
  row(pay.mobilePay, () => {
    const order = orderAt('door', 'unpaid')
    return { ...named(order), payType: '1' as const, totalFee: order.price.total }
  }),
  row(pay.mobilePayOrder, one('door', 'paid')),
  row(booking.queryPayInfo, one('door', 'paid')),

  row(api.userCancel, one('door', 'paid', cancelling)),
  row(api.cancelNewDoor, one('door', 'paid', cancelling)),
  row(api.cancelOnline, one('online', 'paid', cancelling)),
  row(api.cancelSites, one('gym', 'paid', cancelling)),
  row(api.cancelPrivate, one('package', 'unpaid', cancelling)),
  row(
    api.getRefund,
    seeded(({ stage }) => stage === 'refunded'),
  ),

  row(api.onlineRoom, classroom),
  row(api.onlineEnter, one('online', 'ready')),
  row(api.onlineStart, classroom),
  row(api.onlineLeave, classroom),
  row(api.chatPersonal, classroom),
  row(api.givePersonal, classroom),

  row(api.showPop, one('door', 'finished')),
  row(booking.commentSubmit, one('door', 'finished', { type: 1, score: 100 })),
  row(saveCommon, one('door', 'finished', scored)),
  row(booking.commentLook, one('door', 'evaluated', { type: 1 })),
  row(getEvaluate, one('door', 'evaluated', { type: 1 })),
  row(api.getCoach, one('door', 'finished')),
  row(api.getReward, one('door', 'finished')),
  row(api.createReward, one('door', 'finished', { amount: 8.8, coachId: sold.door.coach.id })),
  row(getShareOrderSInfo, one('door', 'finished')),
  row(getCoachShare, one('door', 'finished')),
  row(informSave, one('door', 'finished', { type: 1, cause: '其他' })),
]
