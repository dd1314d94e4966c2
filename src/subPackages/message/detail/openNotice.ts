import type { NoticeRecord, NoticeType } from '@/api/message'
import { push, switchTab } from '@/host/pages'

type Target = (notice: NoticeRecord) => unknown

const order =
  (page: 'doorDetail' | 'onlineDetail' | 'siteDetail' | 'PrivateDetail' | 'refundDetail'): Target =>
  ({ serviceTag }) =>
    push(`subPackages/order/${page}`, { orderNumber: serviceTag })

/** Some notices come for two kinds of order. A door order's number begins with "SM". */
const doorOr =
  (other: Target): Target =>
  (notice) =>
    (notice.serviceTag?.startsWith('SM') ? order('doorDetail') : other)(notice)

const coachRequest: Target = (info) =>
  push('subPackages/message/coach', { info, coachId: info.serviceTag, messageId: info.id })

const targets: [types: NoticeType[], Target][] = [
  [[11, 15, 24, 41, 52, 102], order('doorDetail')],
  [[10, 12, 50, 51], order('onlineDetail')],
  [[55, 56, 57, 65, 66, 101], order('siteDetail')],
  [[48], doorOr(order('onlineDetail'))],
  [[87], doorOr(order('siteDetail'))],
  [[64], order('PrivateDetail')],
  [[26, 28], order('refundDetail')],
  [[6, 83], coachRequest],
  [[13], ({ serviceTag: id }) => push('subPackages/message/content', { id })],
  [[17], ({ serviceTag: id }) => push('subPackages/message/auditing', { id })],
  [[93], ({ extraData }) => push('subPackages/message/week', { time: extraData?.reportDate })],
  [[0], () => switchTab('pages/community/index')],
  [[1], () => push('subPackages/live/index/index')],
  [[7], () => push('subPackages/mine/siderBar/myCoach')],
  [[18, 21, 32], () => push('subPackages/power/index')],
  [[100], () => push('subPackages/power/detail')],
  [[19], ({ serviceTag: orderNo }) => push('subPackages/energyStore/orderDetail', { orderNo })],
  [[46], () => push('subPackages/coupon/quan')],
  [[22, 23], () => push('subPackages/mine/card/card')],
  [[49], () => push('subPackages/mine/wallet/index')],
  [[88], () => push('subPackages/food/detail', { type: 1 })],
  [[89, 90], () => push('subPackages/train/schedule')],
]

/** Opens what a notice is about; an unknown type opens nothing. */
export function openNotice(notice: NoticeRecord) {
  const [, open] = targets.find(([types]) => types.includes(notice.content?.type)) ?? []
  void open?.(notice)
}
