import { whenever } from '@vueuse/core'
import { ref } from 'vue'
import type { CouponInfo } from '@/api/coupon'
import { receiveCoupon } from '@/api/mineSettings'
import { useReply } from '@/composables/useReply'

/**
 * The coupons that the backend has just issued, for a tab page to hand to its tab bar:
 * `<my-tabbar :coupon-list="couponList">` shows each new list.
 */
export function useIssuedCoupons() {
  const couponList = ref<CouponInfo[]>([])
  const { reply: offer, ask: receiveCouponMethods } = useReply(() => receiveCoupon())
  whenever(offer, ({ showWindows, receiveCouponList }) => {
    if (showWindows && receiveCouponList?.length) couponList.value = receiveCouponList
  })
  return { couponList, receiveCouponMethods }
}
