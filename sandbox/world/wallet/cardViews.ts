import type { CountCard, CountCardProduct } from '../../../src/api/countCard'
import { timeText } from '../state'
import { endOf, fenFor, statusOf, type Card, type CardKind } from './countCards'
import { yuanText } from './money'

const terms = `1. 预约适用课程时自动抵扣，每节课抵扣一次，教练车费另付。
2. 取消预约后次数退回卡内；不与优惠券同时使用。
3. 次卡售出后不支持退款，到期未用完的次数作废。`

const kindView = ({ course, city, lessons }: CardKind) => ({
  typeName: '上门次卡',
  cityName: city.name,
  courseType: course.id,
  courseTypeName: course.name,
  type: 1,
  measuredCount: lessons,
  remark: terms,
})

export const cardView = (card: Card): CountCard => ({
  ...kindView(card),
  id: card.id,
  cardNo: card.cardNo,
  cardStatus: statusOf(card),
  measuredName: card.name,
  measuredRemainderCount: card.left,
  measuredUnitPrice: card.unitFen,
  validityStartDate: timeText(card.at),
  validityEndDate: timeText(endOf(card)),
  label: `${card.city.name}可用`,
})

export const productView = (kind: CardKind & { id: string }): CountCardProduct => ({
  ...kindView(kind),
  id: kind.id,
  name: kind.name,
  measuredPrice: yuanText(fenFor(kind)),
  validityDay: kind.days,
})
