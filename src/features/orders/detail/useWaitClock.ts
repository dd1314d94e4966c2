import { computed, ref, watch, type Ref } from 'vue'
import { onHide, onShow, usePage } from '@/host/pages'
import { clockText } from '@/common/durations'
import { msUntil } from './figures'

/** The backend cancels an order that no coach has accepted by then. */
export const acceptWithin = 480_000

/**
 * How long an order has waited for a coach, counting up to `limit` while the page is in sight.
 * `since` answers the time of payment for an order that waits; every load sets the clock by it.
 */
export function useWaitClock<Order>(
  info: Readonly<Ref<Order | undefined>>,
  since: (order: Order) => string | null | false,
  limit = Infinity,
) {
  const waitTime = ref(0)
  const isWaiting = ref(false)
  const isShown = ref(false)
  const setTo = (ms: number) => (waitTime.value = Math.min(Math.max(ms, 0), limit))

  watch(info, (order) => {
    const paidAt = order && since(order)
    isWaiting.value = !!paidAt
    setTo(paidAt ? -msUntil(paidAt) : 0)
  })
  onShow(() => (isShown.value = true))
  onHide(() => (isShown.value = false))

  const { pageInterval } = usePage()
  // Every load begins a new second: a tick just after it would run ahead, and be taken back later.
  watch(
    [() => isWaiting.value && isShown.value && waitTime.value < limit, info],
    ([ticks], _, end) => {
      if (ticks) end(pageInterval(1000, () => setTo(waitTime.value + 1000)))
    },
  )

  return { waitTime, formattedTime: computed(() => clockText(waitTime.value)) }
}
