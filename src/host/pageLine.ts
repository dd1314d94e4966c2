import { nextTick } from 'vue'
import { followLine } from './network'
import { currentPage, onShow } from './pages'

/** The line as a page follows it: at once while it is in sight, else when it is shown. */
export function followOnPage(run: () => void) {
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
  return followLine(() => {
    if (page?.shown === false) isDue = true
    else run()
  })
}
