import { computed, ref, shallowRef } from 'vue'
import { ignoreFailure } from '@/host/failure'
import { onHide, onShow, usePage } from '@/host/pages'

const pollEvery = 10_000

/**
 * An order as the backend has it now: loaded at every show, and every 10 s while the page is in
 * sight. With `byItself` false the page begins the poll, by `startPoll`, and it then runs until the
 * page is closed. Without an order number nothing is loaded.
 */
export function useOrderPoll<Order>(
  orderNumber: string | undefined,
  ask: (orderNumber: string) => Promise<Order | false>,
  { byItself = true } = {},
) {
  /** A new record with every load, so that what is counted from the clock is counted anew. */
  const info = shallowRef<Order>()
  const hasFailed = ref(false)
  let asked = 0
  let shown = 0

  async function getData() {
    if (!orderNumber) return
    const turn = ++asked
    const order = await ask(orderNumber).catch(ignoreFailure)
    // A slow reply must not take the order back to where it was.
    if (turn < shown) return
    hasFailed.value = !order
    if (!order) return
    shown = turn
    info.value = order
  }

  const { pageInterval } = usePage()
  let stopPoll = () => undefined as void
  function startPoll() {
    stopPoll()
    if (orderNumber) stopPoll = pageInterval(pollEvery, getData)
  }

  onShow(getData)
  if (byItself) {
    onShow(startPoll)
    onHide(() => stopPoll())
  }

  /** Once there is an order it stays, whatever becomes of later loads. */
  const state = computed(() => {
    if (info.value) return 'loaded'
    if (!orderNumber) return 'missing'
    return hasFailed.value ? 'failed' : 'loading'
  })

  function retry() {
    hasFailed.value = false
    void getData()
  }

  return { info, state, getData, startPoll, retry }
}

export type OrderPoll<Order> = ReturnType<typeof useOrderPoll<Order>>
