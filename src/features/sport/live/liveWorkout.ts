import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { getEndAuto, getGauldFalcon, type MoveType } from '@/api/sport'
import { sportOf, type Sport } from '@/api/sports'
import { $p } from '@/common/public'
import { tellFailure, useSubmit } from '@/composables/useSubmit'
import {
  areNotificationsEnabled,
  isIgnoringBatteryOptimizations,
  keepScreenOn,
} from '@/host/background'
import { answered, Failure } from '@/host/failure'
import {
  disableBackgroundLocation,
  enableBackgroundLocation,
  stopLocation,
} from '@/host/liveLocation'
import { toast } from '@/host/overlays'
import { onBack, onShow, onUnload, replace, stack, usePage } from '@/host/pages'
import { getStored } from '@/host/storage'
import { openSettings } from '@/host/systemSettings'
import { kmText } from '../formats'
import { useClock } from './useClock'
import { useReports, type Reporting } from './useReports'
import { useWorkoutMusic } from './useWorkoutMusic'

interface Plan extends Reporting {
  sport: () => Sport
  /** The sport whose goal is shown. */
  goalOf: () => MoveType | undefined
  /** How many pages close when it ends without a summary. */
  leaves: number
  /** Stops what only this page has started. */
  stopSensors: () => void
}

/** Tells the backend of a start, a pause or a resume. `isLatest`: the user has not moved on since. */
type Change = (isLatest: () => boolean) => Promise<void>

export const pauseNotice = '60分钟后记录自动结束'
const retryAfter = 3000

function goOnInBackground() {
  if (!areNotificationsEnabled()) return
  if (!isIgnoringBatteryOptimizations()) return void openSettings('app')
  enableBackgroundLocation({
    smallIconPath: '/static/grasp_trace_line.png',
    contentTitle: 'Sorvek',
    contentText: '正在后台运行',
  })
}

/** What a workout is outdoors and on a treadmill alike. It starts with its page, and ends with it. */
export function liveWorkout(plan: Plan) {
  const page = usePage()
  const clock = useClock()
  const reports = useReports(plan)
  const music = useWorkoutMusic(() => plan.sport().moveType)
  const { lists } = reports

  /** The slider's panel: 1 running, 0 paused. */
  const SwiperCurrnet = ref<0 | 1>(1)
  /** The dialogs: it is too short to be kept; the backend has ended it. */
  const popupShow = ref(false)
  const endShow = ref(false)
  watch(lists, (stats) => (endShow.value ||= stats?.autoFinishFlag === 1))

  const goal = shallowRef(getStored('typeTabList'))
  onShow(() => (goal.value = getStored('typeTabList')))
  const Target = computed(() => {
    const { moveType, goalCurrent, goalNumber } = goal.value || {}
    const isMeant = moveType === plan.goalOf() && Number(goalNumber) > 0
    return isMeant ? { current: goalCurrent, number: goalNumber! } : undefined
  })

  const distance = computed(() => kmText(Number(lists.value?.distance) || 0))

  clock.start()
  goOnInBackground()
  const letScreenRest = keepScreenOn()
  onBack(() => true)

  let isOver = false
  let turns = 0
  let changes = Promise.resolve()

  /** One at a time, so that none overtakes another; without a network, again until it arrives. */
  function change(send: Change) {
    const turn = ++turns
    const isLatest = () => turn === turns && !isOver
    changes = changes.then(async () => {
      for (let isFirst = true; !isOver; isFirst = false) {
        try {
          return await send(isLatest)
        } catch (error) {
          const isUnheard = error instanceof Failure && error.kind === 'noAnswer'
          if (isFirst || !isUnheard) tellFailure(error)
          if (!isUnheard) return
          await new Promise<void>((resolve) => page.pageTimer(retryAfter, resolve))
        }
      }
    })
  }

  /** The workout that the page was opened to go on with. Without one the page says why. */
  async function findOpen() {
    const open = await getGauldFalcon().then(answered)
    if (isOver) return undefined
    const { projectType, second, autoFinishFlag } = open
    const sport = projectType === undefined ? undefined : sportOf(projectType)
    if (!sport || sport.isOutdoors !== plan.sport().isOutdoors) {
      toast('没有进行中的运动')
      return void leave(1)
    }
    clock.set(second)
    if (autoFinishFlag !== 1) return { ...open, sport }
    clock.stop()
    endShow.value = true
    return undefined
  }

  /** Before the first frame only the time counts. */
  const isTooShort = () =>
    clock.seconds.value < 60 || (lists.value !== undefined && Number(distance.value) < 0.1)

  function stopAll() {
    if (isOver) return
    isOver = true
    popupShow.value = endShow.value = false
    clock.stop()
    reports.close()
    music.pause()
    plan.stopSensors()
    stopLocation()
    disableBackgroundLocation()
    letScreenRest()
  }
  onUnload(stopAll)

  function close(wayOut: () => Promise<boolean>) {
    stopAll()
    void page.leadOn(wayOut)
  }

  function leave(pages = plan.leaves) {
    close(() => (stack().length > 1 ? page.back(pages) : $p.back()))
  }

  /** With what the finish has answered. */
  function showSummary(id: unknown) {
    if (id && typeof id === 'string') {
      return close(() => replace('subPackages/sport/endInfo', { id, type: plan.sport().moveType }))
    }
    toast('本次运动时间或距离过短，无法保存记录')
    leave()
  }

  const { submit: EndAuto } = useSubmit(async () => {
    await getEndAuto()
    leave()
  })

  return reactive({
    ...{ clock, reports, music, lists, distance, Target, SwiperCurrnet, popupShow, endShow },
    ...{ change, findOpen, isTooShort, stopAll, leave, showSummary, EndAuto },
    isOver: () => isOver,
    /** Settles when no change is under way. A dead line doesn't hold up for long what comes next. */
    settled: () =>
      Promise.race([changes, new Promise<void>((resolve) => page.pageTimer(retryAfter, resolve))]),
  })
}
