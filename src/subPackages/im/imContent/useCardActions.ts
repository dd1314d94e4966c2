import { ref, shallowRef, type Ref } from 'vue'
import { courseDetail, courseKind, type CourseInfo } from '@/api/booking'
import { userInfoData } from '@/api/mineSettings'
import { getFitnessInfo } from '@/api/order'
import { cardOf, getMsgType, type ChatMessage } from '@/chat/messages'
import { useRowTap } from '@/composables/useRowTap'
import { useSubmit } from '@/composables/useSubmit'
import { useFitnessCard } from '@/features/messages/chat/fitnessCard'
import { answered, ignoreFailure } from '@/host/failure'
import { onShow, usePage } from '@/host/pages'
import { getStored } from '@/host/storage'
import { missedOrderIn } from './missedOrder'

const about = ({ sentTime }: ChatMessage) => sentTime

/** The buttons of cards that ask the backend first. `onInfoSent` gets the time of the request. */
export function useCardActions(
  targetId: string,
  messages: Readonly<Ref<ChatMessage[]>>,
  onInfoSent: (since: number) => Promise<void>,
) {
  const { isInSight, push } = usePage()

  /** The course for the order page above. */
  const info = shallowRef<Partial<CourseInfo>>({})

  const getCourseDetail = useRowTap(async (message: ChatMessage, { isAwaited }) => {
    const order = missedOrderIn(message)
    if (!order) return
    const [courseId, coachId] = [String(order.courseId), String(order.coachId)]
    const params = { id: courseId, cityCode: getStored('cityCode'), coachId }
    // The card's own words are the sender's.
    const [course, { name }] = await Promise.all([
      courseDetail({ params }).then(answered),
      userInfoData({ params: { userId: coachId } }).then(answered),
    ])
    if (!isAwaited()) return
    info.value = course
    const query = { coachName: name, coachId, courseId }
    await (Number(order.type) === 7
      ? push('subPackages/coachOrUser/gymCreateOrder', { ...query, courseType: courseKind.gym })
      : push('subPackages/coachOrUser/freeCreateOrder', { ...query, courseType: courseKind.door }))
  }, about)

  /** The level of the user's fitness profile: empty without one, undefined while it is unknown. */
  const isInfo = ref<string>()

  async function loadProfile() {
    isInfo.value = (await getFitnessInfo().then(answered)).experienceLevel ?? ''
  }
  onShow(() => void loadProfile().catch(ignoreFailure))

  const sendFitnessCard = useFitnessCard(() =>
    messages.value.some((message) => getMsgType(message) === 'PreClassFitnessInfoObtainButton'),
  )
  const { submit: sendInfo } = useSubmit(
    async ({ expansion, sentTime }: ChatMessage) => {
      const orderNumber = cardOf(expansion).linkOrder
      if (!orderNumber) return
      if (isInfo.value === undefined) await loadProfile()
      if (isInfo.value) {
        await sendFitnessCard(targetId, String(orderNumber))
        await onInfoSent(sentTime)
      } else if (isInSight()) {
        await push('subPackages/order/orderPersonInfo', { coachId: targetId, orderNumber })
      }
    },
    { about },
  )

  return { info, getCourseDetail, sendInfo }
}
