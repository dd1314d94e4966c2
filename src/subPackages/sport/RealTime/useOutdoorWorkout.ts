import { ref } from 'vue'
import { addMotionstate, addTrajectory, getEndfinish, getGauldFalcon } from '@/api/sport'
import { outdoorRun, sportIn, type Sport } from '@/api/sports'
import type { TrackIds } from '@/api/track'
import { emitAppEvent } from '@/common/events'
import { storedUser, userId } from '@/common/profile'
import { tellFailure, useSubmit } from '@/composables/useSubmit'
import { liveWorkout, pauseNotice } from '@/features/sport/live/liveWorkout'
import { forgetMusic, workoutMusic } from '@/features/sport/musicChoice'
import { openTrack, sendGathered, startGather, stopGather } from '@/features/sport/trackService'
import { answered, ignoreFailure } from '@/host/failure'
import { checkLocationPermission, startLocation, stopLocation } from '@/host/liveLocation'
import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { useStore } from '@/store'
import type { useRoute } from './useRoute'

/** A run, a hike or a ride, from its start or its reopening to its end. */
export function useOutdoorWorkout(route: ReturnType<typeof useRoute>) {
  const { pageTimer } = usePage()
  const chosen = sportIn(useStore().movementType)
  const sport = ref<Sport>(chosen?.isOutdoors ? chosen : outdoorRun)
  /** Set once the backend has the workout running. */
  let ids: TrackIds | undefined
  let isResumed = false
  let isRestored = false

  const workout = liveWorkout({
    sport: () => sport.value,
    goalOf: () => sport.value.moveType,
    leaves: 1,
    stopSensors: stopGather,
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
    report: ({ numberOfStepsIos: sumStep, dataDifference: step }) => ({
      type: 'reportStep',
      data: { ...ids!, userId: userId(), sumStep, step },
    }),
  })
  const { clock, reports, music } = workout

  /** Starts a new workout. */
  async function trajectory(isLatest: () => boolean) {
    const { sid } = await getGauldFalcon().then(answered)
    const track = await openTrack(sid)
    if (workout.isOver()) return
    const { projectType, projectTypeParent } = sport.value
    const goal = workout.Target
    const saved = addTrajectory({
      ...workoutMusic(music.BeinuseList),
      ...{ projectType, projectTypeParent, sportType: 0, ...track },
      ...(goal && { [goal.current === 0 ? 'targetKm' : 'targetMinute']: goal.number }),
    })
    if (isLatest()) startGather(track)
    await saved
    ids = track
    pageTimer(1000, reports.connect)
  }

  async function reopen(isLatest: () => boolean) {
    // What the phone still holds belongs to the line.
    await sendGathered().catch(ignoreFailure)
    const open = await workout.findOpen()
    if (!open) return
    sport.value = open.sport
    if (!isRestored) route.restore(open.trackList ?? [])
    if (!isRestored && isLatest()) music.getMusic()
    isRestored = true
    const track = { sid: open.sid, tid: open.tid!, trid: open.trid! }
    await addMotionstate({ status: 1, trid: track.trid, userId: userId() })
    ids = track
    if (isLatest()) startGather(track)
    reports.connect()
  }

  /** Goes on after a pause: every stretch between two is a track of its own. */
  async function jixupaobu({ sid }: TrackIds, isLatest: () => boolean) {
    const track = await openTrack(sid)
    if (!isLatest()) return
    startGather((ids = track))
    await addMotionstate({ status: 1, trid: track.trid, userId: userId() })
    if (isLatest()) reports.start()
  }

  function gorun() {
    if (workout.isOver()) return
    workout.popupShow = false
    workout.SwiperCurrnet = 1
    startLocation(route.follow, { interval: 2000 })
    workout.change(async (isLatest) => {
      if (ids) await jixupaobu(ids, isLatest)
      else await (isResumed ? reopen : trajectory)(isLatest)
      if (!ids || !isLatest()) return
      clock.start()
      // The way to the water fountain is no part of the workout.
      reports.steps.skip()
      void reports.read()
    })
  }

  function begin(resumes: boolean) {
    isResumed = resumes
    if (!resumes) music.getMusic()
    pageTimer(500, checkLocationPermission)
    gorun()
  }

  function pause() {
    if (workout.isOver()) return
    toast(pauseNotice)
    workout.SwiperCurrnet = 0
    stopLocation()
    stopGather()
    music.pause()
    void sendGathered().then(reports.catchUp, ignoreFailure)
    workout.change(async (isLatest) => {
      if (ids) await addMotionstate({ status: 0, trid: ids.trid, userId: userId() })
      if (!isLatest()) return
      clock.stop()
      reports.stop()
    })
  }

  /** When it fails the workout stays open, and can be taken up again from the home tab. */
  const { submit: finish, submitting: ending } = useSubmit(async (then: (id: unknown) => void) => {
    if (workout.isOver()) return
    try {
      await workout.settled()
      await sendGathered()
      then(await getEndfinish())
    } catch (error) {
      tellFailure(error)
      workout.stopAll()
      pageTimer(1000, workout.leave)
      emitAppEvent('delMove', { data: 0 })
    }
  })

  function EndConditions() {
    if (workout.isTooShort()) workout.popupShow = !workout.isOver()
    else void finish(workout.showSummary)
  }

  function addEnd() {
    forgetMusic(sport.value.moveType)
    void finish(() => workout.leave())
  }

  return { workout, sport, ending, begin, pause, gorun, EndConditions, addEnd }
}
