import { ref } from 'vue'
import type { TabRoute } from '@/app.config'
import { switchTab } from '@/host/pages'
import { getStored, setStored } from '@/host/storage'

/** A tab's step of the new user's guidance, which goes on in the tab `next` and ends at the coaches. */
export function useGuidance(next: TabRoute = 'pages/coach/index') {
  const newGuidanceType = ref(!getStored('hiddenNewGuidance'))

  function leaveFor(tab: TabRoute) {
    newGuidanceType.value = false
    void switchTab(tab)
  }
  function goEnd() {
    setStored('hiddenNewGuidance', true)
    leaveFor('pages/coach/index')
  }

  return { newGuidanceType, goEnd, goNext: () => leaveFor(next) }
}
