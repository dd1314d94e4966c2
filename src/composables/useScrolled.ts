import { ref } from 'vue'
import { onPageScroll } from '@/host/pages'

/** Whether the page has moved at least this many px under its top bar, which then needs a ground. */
export function useScrolled(least = 1) {
  const isScrolled = ref(false)
  onPageScroll((top) => (isScrolled.value = top >= least))
  return isScrolled
}
