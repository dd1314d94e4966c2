import { computed, onScopeDispose, ref } from 'vue'
import { hoursText } from '@/common/durations'

/** A workout's time. It is read off the phone's clock, since a hidden page's timers fall behind. */
export function useClock() {
  const seconds = ref(0)
  /** Ms that were counted before `since`. */
  let counted = 0
  let since: number | undefined
  let timer: ReturnType<typeof setTimeout>

  const elapsed = () => counted + (since === undefined ? 0 : Math.max(Date.now() - since, 0))

  function show() {
    clearTimeout(timer)
    seconds.value = Math.floor(elapsed() / 1000)
    if (since !== undefined) timer = setTimeout(show, 1000 - (elapsed() % 1000))
  }
  function start() {
    since ??= Date.now()
    show()
  }
  function stop() {
    counted = elapsed()
    since = undefined
    show()
  }
  function set(to: number) {
    counted += to * 1000 - elapsed()
    show()
  }
  onScopeDispose(stop)

  /** "00:25:00" */
  const time = computed(() => hoursText(seconds.value))

  return { seconds, time, start, stop, set }
}
