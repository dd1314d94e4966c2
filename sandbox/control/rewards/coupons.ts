import dayjs from 'dayjs'
import { refuse } from '../../answer'
import { userWith } from '../../world/account/accounts'
import { couponsOf, issueCoupons } from '../../world/rewards/coupons'
import { now } from '../../world/state'
import { button, choice } from '../../controls'

/** Coupons wait for the user until the next tab that shows. */
export const coupons = (count: number, phone?: string) => issueCoupons(userWith(phone).id, count)

/** The user's first coupon lapses at midnight. */
export function expireTonight(phone?: string) {
  const coupon = couponsOf(userWith(phone).id).held[0] ?? refuse('没有优惠券')
  coupon.validUntil = dayjs(now()).endOf('day').valueOf()
}

export const controls = [
  button('一张优惠券今日到期', ({ user }) => expireTonight(user.phone)),
  choice('赠送优惠券', { 一张: 1, 两张: 2, 三张: 3 }, ({ user }, count) =>
    coupons(count, user.phone),
  ),
]
