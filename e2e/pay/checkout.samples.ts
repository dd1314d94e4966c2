import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { courseNamed } from '../../sandbox/world/booking/courses.ts'
import { placeOrder } from '../../sandbox/world/orders/place.ts'
import { billOf, payInWallet, toWallet } from '../../sandbox/world/pay/payments.ts'
import { timeText } from '../../sandbox/world/state.ts'
import { courseKind } from '../../src/api/booking'
import type { Samples } from '../samples.ts'

function newBill(userId: string) {
  const wish = {
    way: 'free',
    courseId: courseNamed('运动后拉伸放松').id,
    coachId: coachNamed('沈若溪').id,
  } as const
  return billOf(userId, placeOrder(userId, wish, ({ total }) => [total, total]).number)
}

export default {
  'subPackages/pay/pay': (user) => {
    const { number, subject, amount, payUntil } = newBill(user.id)
    const payInfo = { outTradeNo: number, subject, totalFee: amount, lastTime: timeText(payUntil) }
    return { type: courseKind.gym, payInfo }
  },
  'subPackages/pay/paySuccess': (user) => {
    const bill = newBill(user.id)
    payInWallet(toWallet(bill, 'alipay'))
    return { type: '3', orderNumber: bill.number }
  },
} satisfies Samples
