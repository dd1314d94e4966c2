import { computed, ref, type Ref } from 'vue'
import { gotoAppPermissionSetting } from '@/common/permission'
import { uploadSteps, useStepPoll } from '@/features/sport/home/stepPoll'
import {
  areNotificationsEnabled,
  isIgnoringBatteryOptimizations,
  requestIgnoreBatteryOptimizations,
} from '@/host/background'
import { hasStayed, onReady, onShow, usePage } from '@/host/pages'
import {
  checkStepPermission,
  grantedStepPermission,
  hasStepCounter,
  initStep,
  queryStepCounter,
  startStepCounter,
} from '@/host/stepCounter'
import { getStored, setStored } from '@/host/storage'
import { isIos } from '@/host/system'

/** Today's steps against their target, and the sheet that asks for what counting them needs. */
export function useDashboardSteps(todayTargetStep: Ref<number | undefined>) {
  const { pageTimer } = usePage()
  const todaySportStep = ref<number>()
  /** Of the target, in percent; it follows the steps that the backend has taken. */
  const sliderValue = ref(0)
  const isReached = computed(
    () => (todaySportStep.value ?? -Infinity) >= (todayTargetStep.value ?? Infinity),
  )

  /** What the sheet asks for. Once the user has closed it, it stays away until the next visit. */
  const asksFor = ref<'motion' | 'notifications'>()
  let wasClosed = false
  const showLocation = computed({
    get: () => asksFor.value !== undefined,
    set: () => {
      asksFor.value = undefined
      wasClosed = true
    },
  })
  const askFor = (what: 'motion' | 'notifications') => {
    if (hasStepCounter && !wasClosed) asksFor.value = what
  }

  async function keep(steps: number) {
    todaySportStep.value = steps
    if (!(await uploadSteps(steps))) return
    sliderValue.value = steps && Math.min((100 * steps) / (todayTargetStep.value ?? Infinity), 100)
  }

  // It goes on under the pages that are opened from here.
  onReady(useStepPoll(keep).startTimer)

  onShow(() => {
    wasClosed &&= hasStayed()
    if (isIos()) return
    if (!grantedStepPermission()) askFor('motion')
    else if (!areNotificationsEnabled()) pageTimer(500, () => askFor('notifications'))
  })

  async function readSteps() {
    const isGranted = grantedStepPermission()
    setStored('todaySportStepShowLocation', isGranted)
    // On iOS the first reading has the system ask, so there is nothing to explain yet.
    const systemAsks = !isGranted && isIos() && !getStored('isFirstRunQueryStep')
    if (systemAsks) setStored('isFirstRunQueryStep', true)
    if (!isGranted && !systemAsks) askFor('motion')
    else if (asksFor.value === 'motion') asksFor.value = undefined
    if (isGranted || isIos()) await keep((await queryStepCounter()).numberOfSteps)
  }

  /** The sheet's button. On Android the sheet stays until notifications and battery allow counting. */
  async function turnCountingOn() {
    if (isIos()) showLocation.value = false
    if (isIos() || !areNotificationsEnabled()) return gotoAppPermissionSetting()
    if (!isIgnoringBatteryOptimizations()) return requestIgnoreBatteryOptimizations()

    showLocation.value = false
    if (!(await checkStepPermission())) return gotoAppPermissionSetting()
    initStep({ contentTitle: '计步器', contentText: '正在后台运行' })
    startStepCounter()
    await readSteps()
  }

  return { todaySportStep, sliderValue, isReached, showLocation, readSteps, turnCountingOn }
}
