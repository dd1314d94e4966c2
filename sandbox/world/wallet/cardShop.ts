import { refuse } from '../../answer'
import { coaches } from '../booking/coaches'
import { courseNamed } from '../booking/courses'
import { issueBill, paymentOf, type Bill } from '../pay/payments'
import { cityCode } from '../shell/regions'
import { newId, now } from '../state'
import { addCard, fenFor, type CardKind } from './countCards'
import { toFen } from './money'

/** An order takes a card only where its course offers no coupon. */
const course = courseNamed('产后恢复训练')

const sizes = [
  { name: '产后恢复三次卡', lessons: 3, unitFen: 29_800, days: 30 },
  { name: '产后恢复五次卡', lessons: 5, unitFen: 28_800, days: 90 },
  { name: '产后恢复十次卡', lessons: 10, unitFen: 26_800, days: 180 },
  { name: '产后恢复二十次卡', lessons: 20, unitFen: 24_800, days: 365 },
]

/** Where somebody teaches the course. */
const cities = new Map(
  coaches
    .filter((coach) => coach.courses.includes(course))
    .map(({ district }) => [cityCode(district.code), district.city || district.province]),
)

export const cardsOnSale = [...cities].flatMap(([code, name]) =>
  sizes.map((size, index): CardKind & { id: string } => ({
    ...size,
    id: `187140000000${code}${index}`,
    course,
    city: { code, name },
  })),
)

/** Orders a card at the shop's own price, and answers the order's number. */
export function orderCard(userId: string, productId: string, seenYuan: number | string) {
  const kind = cardsOnSale.find(({ id }) => id === productId) ?? refuse('该次卡已下架')
  if (toFen(seenYuan) !== fenFor(kind)) refuse('次卡价格已更新，请返回重新选择')
  const bill: Bill = {
    number: newId(),
    userId,
    subject: kind.name,
    amount: fenFor(kind) / 100,
    payUntil: now() + 30 * 60_000,
    obstacle: () => undefined,
    onPaid: () => addCard(kind, { userId, orderNo: bill.number, method: paymentOf(bill)!.method }),
  }
  issueBill(bill)
  return bill.number
}
