import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { getEndAuto, getGauldFalcon, type MoveType } from '@/api/sport'
import { sportOf, type Sport } from '@/api/sports'
import { emitAppEvent } from '@/common/events'
import { $p } from '@/common/public'
import { tellFailure, useSubmit } from '@/composables/useSubmit'
import { onLoginChange } from '@/config/login'
import {
  areNotificationsEnabled,
  isIgnoringBatteryOptimizations,
  keepScreenOn,
} from '@/host/background'
import { answered, asksForPatience, Failure, ignoreFailure, isRefusal } from '@/host/failure'
import {
  disableBackgroundLocation,
  enableBackgroundLocation,
  stopLocation,
} from '@/host/liveLocation'
import { isOnline, nextTry } from '@/host/line'
import { toast, unsay } from '@/host/overlays'
import { onBack, onShow, onUnload, replace, stack, usePage } from '@/host/pages'
import { getStored, removeStored, setStored } from '@/host/storage'
import { openSettings } from '@/host/systemSettings'
import { kmText } from '../formats'
import { queryLatestPoint } from '../gather'
import { askForOpen } from '../trackService'
import { hasGoneOn, kmLeft } from '../untold'
import { endWorkout, latestRecord, unlessSilent } from './endWorkout'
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
  // It would lie over the question.
  watch(popupShow, () => unsay(pauseNotice))
  watch(lists, (stats) => (endShow.value ||= stats?.autoFinishFlag === 1 && !hasGoneOn()))

  const goal = shallowRef(getStored('typeTabList'))
  onShow(() => (goal.value = getStored('typeTabList')))
  const Target = computed(() => {
    const { moveType, goalCurrent, goalNumber } = goal.value || {}
    const isMeant = moveType === plan.goalOf() && Number(goalNumber) > 0
    return isMeant ? { current: goalCurrent, number: goalNumber! } : undefined
  })

  const distance = computed(() => kmText(Number(lists.value?.distance) || 0))

  const isCutOff = computed(() => !isOnline.value || reports.isUnheard.value)
  /** Why figures stand still. */
  const standstill = computed(() => {
    if (SwiperCurrnet.value === 0) return isCutOff.value ? '已暂停 · 网络断开' : '已暂停'
    return isCutOff.value ? '网络断开，距离稍后更新' : ''
  })

  clock.start()
  goOnInBackground()
  const letScreenRest = keepScreenOn()
  onBack(() => true)

  const fiveSeconds = computed(() => Math.floor(clock.seconds.value / 5))
  /** Should the system end the app now, GO goes on with this workout, also without a network. */
  const stopNoting = watch(
    [SwiperCurrnet, fiveSeconds, () => Boolean(queryLatestPoint())],
    ([runs]) => {
      const { isOutdoors } = plan.sport()
      const [at, place] = [Date.now(), queryLatestPoint()]
      if (runs && getStored('token')) setStored('runningWorkout', { isOutdoors, at, place })
      else removeStored('runningWorkout')
    },
    { immediate: true, flush: 'sync' },
  )

  let isOver = false
  let changes = Promise.resolve()

  /** One at a time, so that none overtakes another; without a network, again until it arrives. */
  function change(tell: () => Promise<void>) {
    changes = changes.then(async () => {
      for (let isFirst = true; !isOver; isFirst = false) {
        try {
          return await tell()
        } catch (error) {
          const isUnheard =
            error instanceof Failure && (error.kind === 'noAnswer' || asksForPatience(error))
          reports.isUnheard.value = isUnheard && error.kind === 'noAnswer'
          if (isFirst || !isUnheard) tellFailure(error)
          if (!isUnheard) return
          await nextTry(retryAfter)
        }
      }
    })
  }

  /** The record before its own, should the finish stay without an answer. */
  const askEarlier = async (sport = plan.sport()) => ({ id: (await latestRecord(sport))?.id })
  let earlier = askEarlier().catch(ignoreFailure)

  /** How long it was before this page went on with it, only the backend knows at first. */
  let isTimed = false
  function hearSeconds(seconds: number) {
    clock.set(seconds)
    isTimed = true
  }

  /**
   * The workout that the page was opened to go on with. Null when there is none, which the page says;
   * undefined once it has closed.
   */
  async function findOpen() {
    const open = await askForOpen().then(answered)
    if (isOver) return undefined
    const { projectType, second } = open
    const sport = projectType === undefined ? undefined : sportOf(projectType)
    if (!sport || sport.isOutdoors !== plan.sport().isOutdoors) {
      toast('没有进行中的运动')
      leave(1)
      return null
    }
    hearSeconds(second)
    earlier = askEarlier(sport).catch(ignoreFailure)
    return { ...open, sport }
  }

  /** What went on without a network counts only once the backend has heard of it. */
  const hearTime = () =>
    getGauldFalcon()
      .then(answered)
      .then(({ second }) => hearSeconds(second), ignoreFailure)

  const isFar = () => Number(distance.value) + kmLeft() >= 0.1
  /** Before the first frame, and without a line, only the time counts. */
  const isTooShort = (isResumed: boolean) =>
    (isTimed || !isResumed) &&
    (clock.seconds.value < 60 || (!isCutOff.value && lists.value !== undefined && !isFar()))

  function stopAll() {
    if (isOver) return
    isOver = true
    stopNoting()
    removeStored('runningWorkout')
    clock.stop()
    reports.close()
    music.pause()
    plan.stopSensors()
    popupShow.value = endShow.value = false
    stopLocation()
    disableBackgroundLocation()
    letScreenRest()
  }
  onUnload(stopAll)
  // In another tab too: whoever signs in next has nothing to do with it.
  onLoginChange(stopAll)

  function close(wayOut: () => Promise<boolean>) {
    stopAll()
    void page.leadOn(wayOut)
  }

  function leave(pages = plan.leaves) {
    close(() => (stack().length > 1 ? page.back(pages) : $p.back()))
  }

  async function finish() {
    const { id } = (await earlier) ?? (await askEarlier())
    // Who was led away meanwhile may be on the way again.
    return isOver ? undefined : endWorkout(plan.sport(), id)
  }

  /** With what the finish has answered. */
  function showSummary(id: unknown) {
    if (isOver) return
    if (id && typeof id === 'string') {
      return close(() => replace('subPackages/sport/endInfo', { id, type: plan.sport().moveType }))
    }
    toast(kmLeft() >= 0.1 ? '网络异常，运动记录稍后生成' : '本次运动时间或距离过短，无法保存记录')
    leave()
  }

  /**
   * The user leaves a silent line after a while. They hear later that their record was saved after all,
   * and on the home tab what is still open.
   */
  const inTime = <Result>(end: Promise<Result>) =>
    unlessSilent(end, page.pageTimer, () => {
      toast('网络异常，请稍后重试')
      leave()
      void end.then((id) => typeof id === 'string' && toast('结束运动'), ignoreFailure)
    })

  /** For a workout that can't be ended now: it stays open, and the home tab offers it again. */
  function leaveOpen() {
    // Nor is this news any more for who was led away.
    if (isOver) return
    stopAll()
    // The page below may be that of the start, which offers nothing by itself.
    toast('运动暂时无法结束，数据已保存')
    page.pageTimer(1000, leave)
    emitAppEvent('delMove', { data: 0 })
  }

  const { submit: EndAuto } = useSubmit(async () => {
    try {
      await inTime(getEndAuto())
    } catch (error) {
      if (isRefusal(error)) throw error
      // Without a network it is told once more, on the home tab.
      ignoreFailure(error)
    }
    leave()
  })

  return reactive({
    ...{ clock, reports, music, lists, distance, standstill, Target, SwiperCurrnet },
    ...{ popupShow, endShow, change, findOpen, hearTime, isTooShort, finish, inTime },
    ...{ leave, leaveOpen, showSummary, EndAuto },
    isOver: () => isOver,
    /** Settles when the backend has heard of every change. */
    settled: () => changes,
  })
}
