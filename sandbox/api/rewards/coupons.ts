import dayjs from 'dayjs'
import { getHis, getList, getTotal, shortKey } from '../../../src/api/coupon'
import { receiveCoupon } from '../../../src/api/mineSettings'
import { userCouponCount } from '../../../src/api/wallet'
import { answer, page } from '../../answer'
import { newActivityKey } from '../../world/rewards/couponActivity'
import { couponInfo, couponsOf, isValid, receiveCoupons } from '../../world/rewards/coupons'
import { now } from '../../world/state'

answer(receiveCoupon, ({ user }) => {
  const receiveCouponList = receiveCoupons(user.id)
  return {
    showWindows: receiveCouponList.length > 0,
    receiveCouponList,
    receiveTrialCouponList: [],
  }
})

answer(getTotal, ({ user }) => ({ courseCount: couponsOf(user.id).held.length }))

answer(userCouponCount, ({ user }) => couponsOf(user.id).held.length)

answer(getList, ({ user, query }) => {
  const held = couponsOf(user.id).held.map((coupon) => ({
    ...couponInfo(coupon),
    canUse: isValid(coupon),
    todayExpire: dayjs(coupon.validUntil).isSame(now(), 'day'),
  }))
  return page(held, query)
})

answer(getHis, ({ user, query }) => {
  const useStatus = Number(query.type)
  const old = couponsOf(user.id)[useStatus === 1 ? 'used' : 'lapsed']
  return page(
    old.map((coupon) => ({ ...couponInfo(coupon), useStatus })),
    query,
  )
})

answer(shortKey, ({ user }) => newActivityKey(user.id))
