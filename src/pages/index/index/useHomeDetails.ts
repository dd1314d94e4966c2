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
  /** Since the tab was shown, or the last answer came. */
  let failures = 0
  let dropRetry: (() => void) | undefined

  async function ask() {
    const asked = ++latest
    dropRetry?.()
    try {
      const details = await getIndexDetails()
      if (!details || asked !== latest || !isOpen()) return
      failures = 0
      dataList.value = details
      loaded()
    } catch (error) {
      if (failureIn(error)?.kind !== 'noAnswer' || asked !== latest || !isShown) return
      if (!failures) tellFailure(error)
      if (failures++ < mostRetries) dropRetry = pageTimer(1000, () => void ask())
    }
  }

  function getList() {
    if (!isShown) failures = 0
    isShown = true
    void ask()
  }
  onHide(() => {
    isShown = false
    dropRetry?.()
  })

  return { dataList, getList }
}
