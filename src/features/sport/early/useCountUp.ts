import { computed, ref } from 'vue'
import { clockText } from '@/common/durations'
import { usePage } from '@/host/pages'

/** A clock that runs from now on, except while it is paused. */
export function useCountUp() {
  const seconds = ref(0)
  const isPaused = ref(false)
  usePage().pageInterval(1000, () => isPaused.value || seconds.value++)
  return { time: computed(() => clockText(seconds.value * 1000)), isPaused }
}
