import { shallowRef } from 'vue'
import { getIndexDetails, type IndexDetails } from '@/api/home'
import { tellFailure } from '@/composables/useSubmit'
import { failureIn } from '@/host/failure'
import { onHide, usePage } from '@/host/pages'

const mostRetries = 10

/** Today's figures. While no answer comes and the tab is shown, they are asked for every second. */
export function useHomeDetails(loaded: () => void) {
  const { pageTimer, isOpen } = usePage()
  const dataList = shallowRef<Partial<IndexDetails>>({})
  let latest = 0
  let isShown = false
  let dropRetry: (() => void) | undefined

  async function ask(retries: number) {
    const asked = ++latest
    dropRetry?.()
    try {
      const details = await getIndexDetails()
      if (!details || asked !== latest || !isOpen()) return
      dataList.value = details
      loaded()
    } catch (error) {
      if (failureIn(error)?.kind !== 'noAnswer' || asked !== latest || !isShown) return
      if (!retries) tellFailure(error)
      if (retries < mostRetries) dropRetry = pageTimer(1000, () => void ask(retries + 1))
    }
  }

  function getList() {
    isShown = true
    void ask(0)
  }
  onHide(() => {
    isShown = false
    dropRetry?.()
  })

  return { dataList, getList }
}
