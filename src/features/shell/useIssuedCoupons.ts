import { ref } from 'vue'
import type { CouponInfo } from '@/api/coupon'
import { receiveCoupon } from '@/api/mineSettings'
import { ignoreFailure } from '@/host/failure'

/**
 * The coupons that the backend has just issued, for a tab page to hand to its tab bar:
 * `<my-tabbar :coupon-list="couponList">` shows each new list.
 */
export function useIssuedCoupons() {
  const couponList = ref<CouponInfo[]>([])

  async function receiveCouponMethods() {
    const offer = await receiveCoupon().catch(ignoreFailure)
    if (offer?.showWindows && offer.receiveCouponList?.length) {
      couponList.value = offer.receiveCouponList
    }
  }
  return { couponList, receiveCouponMethods }
}
