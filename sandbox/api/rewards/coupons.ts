import { shortKey } from '../../../src/api/coupon'
import { receiveCoupon } from '../../../src/api/mineSettings'
import { answer } from '../../answer'
import { receiveCoupons } from '../../world/rewards/coupons'
import { newId } from '../../world/state'

answer(receiveCoupon, ({ user }) => {
  const receiveCouponList = receiveCoupons(user.id)
  return {
    showWindows: receiveCouponList.length > 0,
    receiveCouponList,
    receiveTrialCouponList: [],
  }
})

answer(shortKey, () => newId())
