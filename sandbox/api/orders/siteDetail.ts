import { getSiteDeta, type SiteOrderDetail } from '../../../src/api/order'
import { answer } from '../../answer'
import { metresTo } from '../../world/booking/coaches'
import { orderOf, timeOf } from '../../world/orders/orders'
import { lessonDetail, textOf } from './detail'

answer(getSiteDeta, ({ user, query }): SiteOrderDetail => {
  const order = orderOf(user.id, query.orderNumber)
  const { gym, room } = order
  const metres = gym && metresTo(gym, query)
  return {
    ...lessonDetail(order),
    orderType: gym ? 1 : 2,
    sourceType: 1,
    skOrderNumber: null,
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
    areaPrice: order.price.room,
    servicePhone: gym?.phone ?? '',
    buyCode: null,
    buyCodeStatus: null,
    expirationStartDate: null,
    expirationEndDate: null,
    remark: order.remark,
  }
})
