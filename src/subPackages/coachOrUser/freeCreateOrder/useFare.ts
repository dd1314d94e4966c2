import { watch, type Ref } from 'vue'
import { getFare as askFare } from '@/api/booking'
import type { GymChoice } from '@/api/gym'
import { useReply } from '@/composables/useReply'
import type { OrderForm } from '@/features/booking/order/useLessonOrder'
import { getStored } from '@/host/storage'

/** What the coach's way costs: to the user's address, or to the gym once one is chosen. */
export function useFare(form: Ref<OrderForm>, gymInfo: Ref<GymChoice | undefined>) {
  /** The place and time that the fare in the form stands for. */
  let quoted = ''

  function way() {
    const { coachId, startTime, cityCode, latitude, longitude } = form.value
    const gym = gymInfo.value
    if (!gym) return { coachId, startTime, cityCode, latitude, longitude, type: 1 as const }
    return {
      coachId,
      startTime,
      cityCode: getStored('cityCode'),
      latitude: gym.gymLatitude,
      longitude: gym.gymLongitude,
      type: 3 as const,
    }
  }

  const {
    failed,
    loading: asking,
    ask,
  } = useReply(async () => {
    const params = way()
    const asked = JSON.stringify(params)
    const quote = await askFare({ params })
    // Chosen anew meanwhile, it has been asked anew.
    if (!quote || asked !== JSON.stringify(way())) return quote
    quoted = asked
    Object.assign(form.value, { farePrice: quote.price, fareRemark: quote.remark })
    return quote
  })

  watch(
    () => form.value.userAddressId,
    () => {
      quoted = ''
      Object.assign(form.value, { farePrice: 0, fareRemark: '' })
    },
  )

  return {
    asking,
    failed,
    getFare: () => void ask(),
    /** Makes sure of the fare before the order goes out: it may have failed, or be on its way. */
    settleFare: async () => {
      if (quoted === JSON.stringify(way())) return
      await ask()
      if (failed.value) throw failed.value
    },
  }
}
