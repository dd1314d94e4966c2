import { computed, ref } from 'vue'
import { myCards, courseKind, type CourseInfo, type CourseKind } from '@/api/booking'
import type { CountCard } from '@/api/countCard'
import type { CouponInfo } from '@/api/coupon'
import type { GymChoice } from '@/api/gym'
import type { Position } from '@/api/model'
import { ignoreFailure, isFinalRefusal } from '@/host/failure'
import {
  basePrice,
  bestCoupon,
  shownSaving,
  totalPrice,
  type CouponChoice,
  type PricedOrder,
} from './orderPrice'
import { choiceIn } from '@/common/query'
import { useReply } from '@/composables/useReply'
import { below, onLoad } from '@/host/pages'
import { getStored, type StorageKey } from '@/host/storage'

export interface OrderForm extends PricedOrder, Position {
  coachId: string
  /** The course's id. */
  courseTypeId: string
  /** "2026-01-31 08:30:00"; empty until a time is chosen. */
  startTime: string
  cityCode: string
  userAddress: string
  userAddressId: string
  fareRemark: string
  reservationRemark: string
  remark: string
  /** The count card that pays the lesson. */
  measuredCardNo: string | null
}

export const orderPages = [
  'subPackages/coachOrUser/freeCreateOrder',
  'subPackages/coachOrUser/gymCreateOrder',
] as const

/** What an order page publishes for the pages that choose a part of it. */
export interface LessonOrderPage extends CouponChoice {
  info: CourseInfo
  courseType: CourseKind
  form: OrderForm
  /** The applied count card; without an id for none. It excludes a coupon. */
  cards: Partial<CountCard>
}

/**
 * The order that a page fills in: its course comes from the page that opened it, its price follows
 * what is chosen, and the best coupon is applied at once.
 */
export function useLessonOrder({ isFreeMode = false } = {}) {
  const chooser = below(
    'pages/coach/index',
    'subPackages/coachOrUser/coachList',
    'subPackages/coachOrUser/detail',
    'subPackages/course/courseDetail',
    'subPackages/im/imContent',
  )
  const earlierOrder = below('subPackages/order/doorDetail', 'subPackages/order/siteDetail')

  const coachName = ref('')
  const courseId = ref('')
  const courseType = ref<CourseKind>(courseKind.door)
  /** Without an id where the page was opened without a course. */
  const info = ref({} as CourseInfo)
  const form = ref({} as OrderForm)
  const coupon = ref<Partial<CouponInfo>>({})
  const couponIndex = ref<number | null>(null)
  const cards = ref<Partial<CountCard>>({})
  const gymInfo = ref<GymChoice>()
  /** Until then a count card may still change the price. */
  let cardAsked: Promise<void> | undefined
  const {
    failed: noCard,
    ask: askForCard,
    loading: isCardAsked,
  } = useReply(() => (cardAsked = takeCard()))

  onLoad<(typeof orderPages)[number]>((query) => {
    coachName.value = query.coachName ?? ''
    courseId.value = query.courseId ?? ''
    courseType.value = choiceIn(query.courseType, Object.values(courseKind)) ?? courseKind.door
    // A link over a course may name any coach as the one who gives it: only the app's pages say who.
    const isByLink = query.coachId && query.coachName === undefined
    const opener = query.source ? earlierOrder?.infoCourse : chooser?.info
    const course = isByLink ? undefined : opener
    info.value = { ...course, couponInfos: course?.couponInfos ?? [] } as CourseInfo
    form.value = begin(query.coachId ?? '')
    const isGymMode = courseType.value === courseKind.gym && !isFreeMode
    if (!isGymMode) getCouponPrice()
  })

  function begin(coachId: string): OrderForm {
    const { id, type, price, coursePrice, courseCount } = info.value
    const isPackage = type === 4
    // With a free coach, the price of any other course is the user's to accept.
    const isUnpriced = isFreeMode && type !== 2
    // Where the coach comes to is told by the address; everything else is at the user's city.
    const isAtDoor = type === 1 || type === 2
    const stored = <Key extends StorageKey>(key: Key) => (isAtDoor ? '' : getStored(key))
    return {
      coachId,
      courseTypeId: id,
      coursePrice: isUnpriced ? '' : ((isPackage ? coursePrice : price) ?? ''),
      courseCount: (isPackage && courseCount) || 1,
      startTime: '',
      cityCode: stored('cityCode'),
      latitude: stored('latitude'),
      longitude: stored('longitude'),
      userAddress: '',
      userAddressId: '',
      farePrice: 0,
      fareRemark: '',
      couponId: '',
      couponPrice: 0,
      measuredCardNo: null,
      reservationRemark: '',
      remark: '',
    }
  }

  /** Applies the coupon that saves most; where none is good, a count card pays a lesson at home. */
  function getCouponPrice() {
    const coupons = info.value.couponInfos!
    const best = bestCoupon(coupons, basePrice(form.value, courseType.value))
    if (best) {
      couponIndex.value = best.index
      coupon.value = coupons[best.index]
      Object.assign(form.value, { couponId: coupon.value.id, couponPrice: best.couponPrice })
    }
    if (!coupons.length && info.value.type === 1 && !isFreeMode) void askForCard()
  }

  async function takeCard() {
    const params = { cardStatus: 1, current: 1, size: 10, cityCode: getStored('cityCode') }
    const found = await myCards({ params: { ...params, courseType: info.value.id } })
    const card = found && found.records?.[0]
    if (!card) return
    cards.value = { ...card, measuredUnitPrice: (Number(card.measuredUnitPrice) / 100).toFixed(2) }
    form.value.measuredCardNo = card.cardNo
  }

  return {
    coachName,
    courseId,
    courseType,
    info,
    form,
    coupon,
    couponIndex,
    cards,
    gymInfo,
    total: computed(() =>
      totalPrice(form.value, courseType.value, {
        hasCard: Boolean(cards.value.id),
        roomPrice: gymInfo.value?.price,
      }),
    ),
    saving: computed(() => shownSaving(form.value, courseType.value)),
    /** The lesson's price where a count card pays it. */
    paidByCard: computed(() => (cards.value.id ? Number(form.value.coursePrice).toFixed(2) : '')),
    isCardAsked,
    /** Makes sure of the card before the order goes out: it may have failed, or be on its way. */
    async settleCard() {
      await cardAsked?.catch(ignoreFailure)
      if (noCard.value) await askForCard()
      if (noCard.value && !isFinalRefusal(noCard.value)) throw noCard.value
    },
  }
}
