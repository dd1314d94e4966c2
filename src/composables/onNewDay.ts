import { watch } from 'vue'
import { today } from '@/common/beijing'
import { onHide, onShow } from '@/host/pages'

/** For what a page shows of today: loads it again at midnight, or at the next show after one. */
export function onNewDay(load: () => unknown) {
  let day = today()
  let isShown = false

  function goOn() {
    if (!isShown || day === today()) return
    day = today()
    load()
  }

  onShow(() => {
    isShown = true
    goOn()
  })
  onHide(() => void (isShown = false))
  watch(today, goOn)
}
