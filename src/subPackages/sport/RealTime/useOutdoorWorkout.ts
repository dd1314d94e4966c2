import { ref, watch } from 'vue'
import { outdoorRun, sportIn, type Sport } from '@/api/sports'
import type { TrackIds } from '@/api/track'
import { storedUser, userId } from '@/common/profile'
import { tellFailure, useSubmit } from '@/composables/useSubmit'
import { startGather, stopGather } from '@/features/sport/gather'
import { liveWorkout, pauseNotice } from '@/features/sport/live/liveWorkout'
import { forgetMusic, workoutMusic } from '@/features/sport/musicChoice'
import {
  enterPage,
  forgetGathered,
  goOnIn,
  keepSteps,
  leavePage,
  sendGathered,
  stepsSoFar,
} from '@/features/sport/trackService'
import { isUnheard, kmLeft } from '@/features/sport/untold'
import { checkLocationPermission, startLocation, stopLocation } from '@/host/liveLocation'
import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { getStored } from '@/host/storage'
import { useStore } from '@/store'
import type { useRoute } from './useRoute'

/** Ms after which a line that answers nothing counts as cut. */
const longestSilence = 20_000

/** A run, a hike or a ride, from its start or its reopening to its end. */
export function useOutdoorWorkout(route: ReturnType<typeof useRoute>) {
  const { pageTimer } = usePage()
  const chosen = sportIn(useStore().movementType)
  const sport = ref<Sport>(chosen?.isOutdoors ? chosen : outdoorRun)
  /** Set once the backend has the workout running. */
  let ids: TrackIds | undefined
  let isResumed = false
  /** The backend has the workout, or will hear of it. After a refusal the next try starts another. */
  let isStarted = false
  const startedAt = Date.now()
  /** Left where the app was ended on the way. */
  const cut = getStored('runningWorkout') || undefined

  const workout = liveWorkout({
    sport: () => sport.value,
    goalOf: () => sport.value.moveType,
    leaves: 1,
    stopSensors() {
      // Who is led away from a running workout goes on with it later, unless the backend has ended it.
      stopGather({ pauses: !workout.endShow })
      if (workout.endShow) forgetGathered()
      leavePage()
    },
    readEvery: 4000,
    reportEvery: 5000,
    greeting: () => ({
      type: 'track',
      data: {
        ...ids!,
        userId: userId(),
        projectType: String(sport.value.projectType),
        userWeight: storedUser().weight ?? undefined,
      },
    }),
    report({ numberOfStepsIos: sumStep, dataDifference: step }) {
      keepSteps(sumStep, startedAt)
      return { type: 'reportStep', data: { ...ids!, userId: userId(), sumStep, step } }
    },
  })
  const { clock, reports, music } = workout

  /** From the tap on all is gathered; what can't be told yet is told as soon as the line is back. */
  async function run(began: Promise<TrackIds | undefined>) {
    clock.start()
    // The way to the water fountain is no part of the workout.
    reports.steps.skip()
    void reports.read()
    reports.start()
    const stopDoubting = pageTimer(longestSilence, () => (reports.isUnheard = true))
    const track = await began
    stopDoubting()
    if (workout.isOver()) return
    isStarted = isResumed || Boolean(track)
    if (!track) return void (reports.isUnheard = false)
    const isFirst = !ids
    ids = track
    if (isFirst && isResumed) void workout.hearTime()
    if (isFirst) pageTimer(isResumed ? 0 : 1000, () => reports.connect())
  }

  function startBody() {
    const { projectType, projectTypeParent } = sport.value
    const goal = workout.Target
    return {
      ...workoutMusic(music.BeinuseList),
      ...{ projectType, projectTypeParent, sportType: 0 as const },
      ...(goal && { [goal.current === 0 ? 'targetKm' : 'targetMinute']: goal.number }),
    }
  }

  async function reopen() {
    // The backend may not even have heard yet that it began.
    await sendGathered()
    const open = await workout.findOpen()
    if (open === null) forgetGathered(startedAt)
    if (!open) return
    sport.value = open.sport
    route.restore(open.trackList ?? [])
    if (workout.SwiperCurrnet === 1) music.getMusic()
    // How much of the time without the app counts is heard later.
    if (cut) clock.set(Math.max(clock.seconds - (startedAt - cut.at) / 1000, 0))
    goOnIn({ sid: open.sid, tid: open.tid!, trid: open.trid! })
  }

  function gorun() {
    if (workout.isOver()) return
    workout.popupShow = false
    workout.SwiperCurrnet = 1
    startLocation(route.follow, { interval: 2000 })
    const begins = isStarted || isResumed ? 'again' : startBody()
    isStarted = true
    void run(startGather(begins))
  }

  function begin(resumes: boolean) {
    isResumed = resumes
    enterPage(startedAt)
    reports.steps.numberOfStepsIos = resumes ? stepsSoFar() : 0
    keepSteps(reports.steps.numberOfStepsIos, startedAt)
    if (!resumes) music.getMusic()
    pageTimer(500, checkLocationPermission)
    if (!resumes) return gorun()
    startLocation(route.follow, { interval: 2000 })
    void run(startGather('again', { waits: true, cut }))
    workout.change(reopen)
  }

  function pause() {
    if (workout.isOver()) return
    toast(pauseNotice)
    workout.SwiperCurrnet = 0
    clock.stop()
    stopLocation()
    stopGather({ pauses: true })
    music.pause()
    void reports.catchUp()
    reports.stop()
  }
  // The backend's distance may still be growing in a pause.
  watch(
    () => workout.SwiperCurrnet === 0 && kmLeft(),
    (left) => left === 0 && reports.beHeard(),
  )

  async function end() {
    // Without a start or a pause that it hasn't heard of, the backend would make a wrong record.
    await sendGathered()
    // Which sport it is may still have to be heard.
    await workout.settled()
    await reports.deliver()
    const id = await workout.finish()
    if (!workout.isOver()) forgetGathered()
    return id
  }

  const { submit: finish, submitting: ending } = useSubmit(async (then: (id: unknown) => void) => {
    // The summary is late: who taps once more does without it.
    if (workout.isOver()) return workout.leave()
    try {
      then(await workout.inTime(end()))
    } catch (error) {
      tellFailure(error)
      workout.leaveOpen()
    }
  })

  function EndConditions() {
    if (!ending.value && workout.isTooShort(isResumed)) workout.popupShow = !workout.isOver()
    else void finish(workout.showSummary)
  }

  function addEnd() {
    forgetMusic(sport.value.moveType)
    // It was to leave no trace, so it needn't begin any more.
    if (isUnheard(startedAt)) {
      forgetGathered(startedAt)
      workout.leave()
    } else void finish(() => workout.leave())
  }

  return { workout, sport, ending, begin, pause, gorun, EndConditions, addEnd }
}
