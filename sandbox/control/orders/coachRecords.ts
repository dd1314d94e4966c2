import { orderKind } from '../../../src/api/order'
import { refuse } from '../../answer'
import { button } from '../../controls'
import { recordNews } from '../../world/messages/orderNews'
import { tellOf } from '../../world/messages/notices'
import { timeOf, type Order } from '../../world/orders/orders'
import { bodyOf, trainingOf, writeBody, writeTraining } from '../../world/safety/coachRecords'
import { act } from './coach'

const isOver = (order: Order) =>
  order.kind !== orderKind.online && timeOf(order, 'finished') !== undefined

/** The coach fills in a record of a finished lesson that has none yet. */
export const fillTraining = act(
  (order) => isOver(order) && !trainingOf(order),
  (order) => {
    writeTraining(order)
    tellOf(order, recordNews)
  },
)
export const fillBody = act((order) => isOver(order) && !bodyOf(order), writeBody)

export const controls = Object.entries({
  教练填写训练记录: fillTraining,
  教练填写身体数据: fillBody,
}).map(([label, hand]) =>
  button(label, ({ user }) => hand(undefined, user.id) ?? refuse('没有待填写的已完成课程')),
)
