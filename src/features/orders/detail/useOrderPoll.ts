import { computed, shallowRef } from 'vue'
import { answered, failureOf, type Failure } from '@/host/failure'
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
  const failed = shallowRef<Failure>()
  let asked = 0
  let shown = 0

  async function getData() {
    if (!orderNumber) return
    const turn = ++asked
    try {
      const order = answered(await ask(orderNumber))
      // A slow reply must not take the order back to where it was.
      if (turn < shown) return
      shown = turn
      info.value = order
      failed.value = undefined
    } catch (error) {
      const failure = failureOf(error)
      if (turn >= shown) failed.value = failure
    }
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
    return 'toCome'
  })

  function retry() {
    failed.value = undefined
    void getData()
  }

  return { info, state, failed, getData, startPoll, retry }
}

export type OrderPoll<Order> = ReturnType<typeof useOrderPoll<Order>>
