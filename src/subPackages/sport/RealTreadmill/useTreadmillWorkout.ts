import { sportIn, treadmill } from '@/api/sports'
import { motionClick } from '@/common/usage'
import { tellFailure, useSubmit } from '@/composables/useSubmit'
import { liveWorkout, pauseNotice } from '@/features/sport/live/liveWorkout'
import { forgetMusic, workoutMusic } from '@/features/sport/musicChoice'
import {
  askForOpen,
  enterPage,
  forgetTreadmill,
  keepTreadmill,
  leavePage,
  sendGathered,
} from '@/features/sport/trackService'
import {
  startOnTreadmill,
  stepFrame,
  tellChange,
  tellStatus,
  type Change,
} from '@/features/sport/treadmill'
import { answered, isFinalRefusal } from '@/host/failure'
import { checkLocationPermission, startLocation } from '@/host/liveLocation'
import { isOnline } from '@/host/line'
import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { stopStepCounter } from '@/host/stepCounter'
import { useStore } from '@/store'

const readEvery = 9000

/** A workout of which only the steps are known. They count during a pause too. */
export function useTreadmillWorkout() {
  const { pageInterval, pageTimer } = usePage()
  /** Whatever the store holds: the treadmill, unless the workout was taken up from elsewhere. */
  const chosen = sportIn(useStore().movementType)
  let isResumed = false
  /** The backend has the workout running. Before that, its start may have arrived. */
  let hasBegun = false
  let isTried = false
  let tid: string | undefined
  const startedAt = Date.now()
  const isLate = (at = startedAt) => Date.now() - at > 15_000
  /** When the change was that is being told. Reports say so, since it may be long ago. */
  let changedAt: number | undefined

  const workout = liveWorkout({
    sport: () => treadmill,
    goalOf: () => chosen?.moveType,
    // Past the start page.
    leaves: 2,
    stopSensors() {
      stopStepCounter()
      leavePage()
    },
    readEvery,
    reportEvery: 10_000,
    greeting() {
      if (!isResumed || reported) return undefined
      // Without it, steps that were taken before could pass for the earlier page's.
      const at = changedAt ?? Date.now()
      return stepFrame({ tid, sumStep: 0, step: 0, startTime: at, endTime: at })
    },
    report: ({ numberOfStepsIos: sumStep, dataDifference: step, startTime, endTime }) =>
      stepFrame({ tid, sumStep, step, startTime: changedAt ?? startTime, endTime }),
    sent(sumStep) {
      reported = sumStep
      keep()
    },
  })
  const { clock, reports, music } = workout

  function startBody() {
    const { projectType, projectTypeParent } = treadmill
    const piece = workoutMusic(music.BeinuseList)
    return { ...piece, projectType, projectTypeParent, sportType: 1 as const }
  }

  const now = (status: Change['status']): Change => ({
    ...{ status, at: Date.now() },
    sumStep: reports.steps.numberOfStepsIos,
  })

  /** The pauses and their ends of which the backend hasn't heard, the earliest first. */
  let untold: Change[] = []
  /** The highest sum that may have arrived: a lower one after it would look like that of another page. */
  let reported: number | undefined
  /** On the phone, in case the page ends before the backend has heard of it: then it paused here. */
  function keep(changes = untold) {
    if (workout.isOver()) return
    untold = changes
    const begins = hasBegun || isResumed ? undefined : startBody()
    // Until a sum of this page has arrived, the next could pass for one of the earlier page.
    const goesOn: Change[] =
      isResumed && reported === undefined ? [{ status: 1, at: startedAt, sumStep: 0 }] : []
    const withPause = [...goesOn, ...changes, now(0)].map((it) => ({
      ...it,
      sumStep: Math.max(it.sumStep, reported ?? 0),
    }))
    keepTreadmill({ begunAt: startedAt, begins, isTried, changes: withPause })
  }
  const forget = () => forgetTreadmill(startedAt)

  /** The backend's time is the record's, once it has heard of every change. */
  const hearTime = async (since: number) => {
    if (isLate(since) && !untold.length) await workout.hearTime()
  }

  async function goOn() {
    const open = await workout.findOpen()
    if (!open) return false
    tid = open.tid
    if (!isLate()) await tellStatus({ status: 1, at: startedAt })
    else await tellChange({ status: 1, at: startedAt, sumStep: 0 }, startedAt, tid)
    return true
  }

  async function startAnew() {
    const before = await askForOpen().then(answered)
    if (workout.isOver()) return false
    tid = before.tid
    isTried = true
    keep()
    await startOnTreadmill(startBody(), before, startedAt)
    return true
  }

  async function open() {
    // What is left of an earlier page would else be taken for this one's.
    await sendGathered()
    if (!(await (isResumed ? goOn() : startAnew()))) return
    hasBegun = true
    keep()
    if (isResumed) await hearTime(startedAt)
    void reports.read()
    pageTimer(1000, () => reports.connect())
  }

  async function tellChanged(it: Change) {
    changedAt = it.at
    while (!(await reports.beHeard()) && !isOnline.value && !workout.isOver());
    if (workout.isOver()) return
    try {
      await tellStatus(it)
    } catch (error) {
      // It isn't open any more, as the user has read: there is nothing left to change.
      if (!isFinalRefusal(error)) throw error
    } finally {
      changedAt = undefined
    }
    keep(untold.filter((one) => one !== it))
    await hearTime(it.at)
  }

  /** A start that was refused is tried again with the next change, and at the end. */
  async function tell() {
    if (!hasBegun) await open()
    while (hasBegun && untold.length && !workout.isOver()) await tellChanged(untold[0])
  }

  function change(status: Change['status']) {
    const it = now(status)
    keep([...untold, it])
    workout.change(tell)
    return it
  }

  function begin(resumes: boolean) {
    isResumed = resumes
    enterPage(startedAt)
    music.getMusic()
    keep()
    pageInterval(readEvery, () => keep())
    workout.change(tell)
    void reports.read()
    reports.keepReading()
    void checkLocationPermission()
    // Only so that the system lets the app run on behind a dark screen.
    startLocation(() => undefined)
  }

  async function pause() {
    if (workout.isOver()) return
    const it = change(0)
    workout.SwiperCurrnet = 0
    music.pause()
    clock.stop()
    toast(pauseNotice)
    await reports.catchUp()
    it.sumStep = reports.steps.numberOfStepsIos
    keep()
  }

  function gorun() {
    if (workout.isOver()) return
    workout.popupShow = false
    workout.SwiperCurrnet = 1
    change(1)
    clock.start()
    music.play()
  }

  async function end() {
    await reports.deliver()
    // A pause that the backend hears of only later would count.
    workout.change(tell)
    if (isOnline.value) await workout.settled()
    if (workout.isOver() || (isOnline.value && !hasBegun)) return undefined
    const id = await workout.finish()
    if (!workout.isOver()) forget()
    return id
  }

  /** When saving fails the page stays for another try, but not for a third. */
  let hasFailed = false
  const { submit: finish, submitting: ending } = useSubmit(async (saves: boolean) => {
    // The summary is late: who taps once more does without it.
    if (workout.isOver()) return workout.leave()
    const ended = workout.inTime(end())
    if (!saves) {
      await ended.catch(tellFailure)
      // It was to leave no trace, so it needn't begin any more.
      if (!hasBegun) forget()
      forgetMusic(treadmill.moveType)
      return workout.leave()
    }
    try {
      const id = await ended
      if (workout.isOver()) return
      // Its start was refused. The phone tries once more, and the home tab offers it if that helps.
      if (!hasBegun) return workout.leave()
      forgetMusic(treadmill.moveType)
      motionClick('motion_submit', chosen?.name)
      workout.showSummary(id)
    } catch (error) {
      tellFailure(error)
      if (hasFailed) workout.leaveOpen()
      hasFailed = true
    }
  })

  function EndConditions() {
    if (!ending.value && workout.isTooShort(isResumed)) workout.popupShow = !workout.isOver()
    else void finish(true)
  }

  const addEnd = () => finish(false)

  return { workout, moveType: chosen?.moveType, ending, begin, pause, gorun, EndConditions, addEnd }
}
