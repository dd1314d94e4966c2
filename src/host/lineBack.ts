import { nextTick, onScopeDispose, type Ref } from 'vue'
import type { Failure } from './failure'
import { followLine } from './network'
import { currentPage, onShow } from './pages'

/**
 * For what failed for want of a line: `run` comes once there is one again, on the page in sight at
 * once, on any other when it is shown.
 */
export function onLineBack(run: () => void) {
  const page = currentPage()
  let isDue = false
  const stop = followLine(() => {
    if (page?.shown === false) isDue = true
    else run()
  })
  onScopeDispose(stop, true)
  if (!page) return
  onShow(async () => {
    if (!isDue) return
    isDue = false
    // Most pages ask again by themselves when they are shown.
    await nextTick()
    run()
  })
}

/** For a question: comes after the retries in sight, which may ask for more than that. */
export function askOnLineBack(failed: Ref<Failure | undefined>, ask: () => unknown) {
  onLineBack(async () => {
    await nextTick()
    if (failed.value?.kind === 'noAnswer') await ask()
  })
}
