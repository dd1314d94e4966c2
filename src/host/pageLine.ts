import { nextTick, watch, type Ref } from 'vue'
import { followLine } from './line'
import { currentPage, onShow } from './pages'

/** Ms after which a page in sight asks again for what it misses, whoever is to blame. */
const patience = 10_000

/** The line as a page follows it: at once while it is in sight, else when it is shown. */
export function followOnPage(run: () => void, missing?: Ref<unknown>) {
  const page = currentPage()
  let isDue = false
  if (page)
    onShow(async () => {
      if (!isDue) return
      isDue = false
      // Most pages ask again by themselves when they are shown.
      await nextTick()
      run()
    })
  function runInSight() {
    if (page?.shown === false) isDue = true
    else run()
  }
  if (missing)
    watch(
      missing,
      (isMissing, _, onCleanup) => {
        if (!isMissing) return
        const timer = setTimeout(runInSight, patience)
        onCleanup(() => clearTimeout(timer))
      },
      { immediate: true },
    )
  return followLine(runInSight)
}
