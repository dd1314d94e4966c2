import {
  currentOrderHasFillBodyRecord,
  echoUserBaseInfo,
  TrainRecordDetail,
  userBodyRecordDetail,
} from '../../../src/api/order'
import { answer, refuse } from '../../answer'
import { orderOf } from '../../world/orders/orders'
import { baseInfoOf, bodyOf, trainingOf } from '../../world/safety/coachRecords'

answer(
  TrainRecordDetail,
  ({ user, query }) =>
    trainingOf(orderOf(user.id, query.orderNo)) ?? refuse('教练还未填写训练记录'),
)

answer(echoUserBaseInfo, ({ user, query }) => baseInfoOf(orderOf(user.id, query.orderNo).userId))

answer(currentOrderHasFillBodyRecord, ({ user, query }) =>
  Boolean(bodyOf(orderOf(user.id, query.orderNo))),
)

answer(
  userBodyRecordDetail,
  ({ user, query }) => bodyOf(orderOf(user.id, query.orderNo)) ?? refuse('教练还未填写'),
)
