import { ref } from 'vue'
import { uploadSteps, useStepPoll } from '@/features/sport/home/stepPoll'
import { areNotificationsEnabled, isIgnoringBatteryOptimizations } from '@/host/background'
import { onHide, usePage } from '@/host/pages'
import {
  grantedStepPermission,
  initStep,
  queryStepCounter,
  startStepCounter,
} from '@/host/stepCounter'
import { setStored } from '@/host/storage'
import { isIos } from '@/host/system'

/** Today's steps by the phone's counter, uploaded while the tab is shown. */
export function useHomeSteps() {
  const { pageTimer } = usePage()
  /** Unknown until the counter was read. */
  const numberOfSteps = ref<number>()
  let isInUse = false

  function keep(steps: number) {
    numberOfSteps.value = steps
    setStored('numberOfSteps', steps)
  }
  const read = async () => keep((await queryStepCounter()).numberOfSteps)

  const { startTimer, stopTimer } = useStepPoll((steps) => {
    keep(steps)
    return uploadSteps(steps)
  })
  onHide(stopTimer)

  /** From now on the counter may be used. On iOS its first reading asks for the permission. */
  function useCounter() {
    isInUse = true
    if (isIos()) pageTimer(500, read)
  }

  /** Android counts in the background only where it lets the app; the dashboard asks for that. */
  function checkNotifyAndBattery() {
    if (!areNotificationsEnabled() || !isIgnoringBatteryOptimizations()) return
    initStep({ contentTitle: 'Sorvek', contentText: '正在后台运行' })
    startStepCounter()
    // A counter that was just started needs a moment for its first count.
    pageTimer(800, read)
  }

  function keepCounting() {
    if (!isInUse || !grantedStepPermission()) return
    if (isIos()) void read()
    else checkNotifyAndBattery()
  }

  return { numberOfSteps, useCounter, keepCounting, startTimer }
}
