import { getCodeEnd, getSiteDeta, orderKind, type SiteOrderDetail } from '../../../src/api/order'
import { answer, refuse } from '../../answer'
import { metresTo } from '../../world/booking/coaches'
import { orderOf, timeOf } from '../../world/orders/orders'
import { voucherOf } from '../../world/orders/vouchers'
import { timeText } from '../../world/state'
import { lessonDetail, orderOfKind, textOf } from './detail'

answer(getSiteDeta, ({ user, query }): SiteOrderDetail => {
  const order = orderOfKind(orderKind.gym, user.id, query.orderNumber)
  const { gym, room } = order
  const metres = gym && metresTo(gym, query)
  const voucher = voucherOf(order)
  return {
    ...lessonDetail(order),
    orderType: gym ? 1 : 2,
    sourceType: order.packageNumber ? 2 : 1,
    skOrderNumber: order.packageNumber ?? null,
    paymentTime: textOf(timeOf(order, 'paid')),
    realityEndTime: textOf(timeOf(order, 'finished')),
    fullAddressName: gym?.address ?? '',
    address: gym?.address ?? '',
    gymName: gym?.name ?? '',
    gymAvatar: gym?.picture ?? '',
    gymLatitude: gym?.latitude ?? '',
    gymLongitude: gym?.longitude ?? '',
    distance: metres ? metres / 1000 : null,
    roomName: room?.name ?? '',
    areaPrice: order.price.room.toFixed(2),
    servicePhone: gym?.phone ?? '',
    buyCode: voucher?.code ?? null,
    buyCodeStatus: voucher ? Number(!!voucher.writtenOffAt) : null,
    expirationStartDate: textOf(voucher?.from),
    expirationEndDate: textOf(voucher?.until),
    remark: order.remark,
  }
})

answer(getCodeEnd, ({ user, query }) => {
  const order = orderOf(user.id, query.orderNumber)
  const { code, from, until, writtenOffAt } = voucherOf(order) ?? refuse('该订单没有券码')
  return {
    orderNumber: order.number,
    buyCode: code,
    expirationStartDate: timeText(from),
    expirationEndDate: timeText(until),
    verificationTime: textOf(writtenOffAt),
  }
})
