import { watch, type Ref } from 'vue'
import { onBack, usePage } from '@/host/pages'

/** What is open on any page, in the order of opening. */
const opened = new Set<{ isInSight: () => boolean }>()

/** The system's back closes a popup, not the page under it; of several, the one opened last. */
export function useBackCloses(show: Ref<boolean>, close: () => void = () => (show.value = false)) {
  const popup = { isInSight: usePage().isInSight }
  watch(
    show,
    (isShown, _, onEnd) => {
      if (isShown) opened.add(popup)
      onEnd(() => opened.delete(popup))
    },
    { immediate: true },
  )
  onBack((source) => {
    if (source === 'page' || [...opened].findLast((one) => one.isInSight()) !== popup) return false
    close()
    return true
  })
}
