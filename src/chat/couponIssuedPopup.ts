import { onLoginChange } from '@/config/login'
import { createOverlay, type Overlay } from '@/host/overlays'
import CouponCard from './CouponCard.vue'

export interface IssuedCoupon {
  count: number
  amount: number | string
  title: string
  /** A date, or "永久". */
  expire: string
  /** What must be spent for it. */
  threshold: number | string
  onClose: () => void
}

/** Shown one after another. */
const waiting: IssuedCoupon[] = []
let popup: Overlay | undefined

onLoginChange(() => {
  popup?.close()
  for (const { onClose } of waiting.splice(0)) onClose()
})

/** Shows coupons that the backend has just given to the user. */
export function couponIssuedPopup(coupon: IssuedCoupon) {
  if (waiting.push(coupon) === 1) showNext()
}

function showNext() {
  const [coupon] = waiting
  if (!coupon) return
  const { onClose: tell, ...props } = coupon
  const onClose = () => {
    popup?.close()
    waiting.shift()
    showNext()
    tell()
  }
  popup = createOverlay({
    card: CouponCard,
    props: { ...props, onClose },
    onBack: onClose,
  })
  popup.show()
}
