import { addMotionstate, addTrajectory, getGauldFalcon } from '@/api/sport'
import { sportIn, treadmill } from '@/api/sports'
import { storedUser, userId } from '@/common/profile'
import { motionClick } from '@/common/usage'
import { tellFailure, useSubmit } from '@/composables/useSubmit'
import { endWorkout } from '@/features/sport/live/endWorkout'
import { liveWorkout, pauseNotice } from '@/features/sport/live/liveWorkout'
import { forgetMusic, workoutMusic } from '@/features/sport/musicChoice'
import { answered } from '@/host/failure'
import { checkLocationPermission, startLocation } from '@/host/liveLocation'
import { isOnline } from '@/host/network'
import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { stopStepCounter } from '@/host/stepCounter'
import { useStore } from '@/store'

/** A workout of which only the steps are known. They count during a pause too. */
export function useTreadmillWorkout() {
  const { pageTimer } = usePage()
  /** Whatever the store holds: the treadmill, unless the workout was taken up from elsewhere. */
  const chosen = sportIn(useStore().movementType)
  let isResumed = false
  /** The backend has the workout running. */
  let hasBegun = false
  const startedAt = Date.now()

  const workout = liveWorkout({
    sport: () => treadmill,
    goalOf: () => chosen?.moveType,
    // Past the start page.
    leaves: 2,
    stopSensors: stopStepCounter,
    readEvery: 9000,
    reportEvery: 10_000,
    report: ({ numberOfStepsIos: sumStep, dataDifference: step, startTime, endTime }) => ({
      type: 'runningMachine',
      data: {
        ...{ userId: userId(), userWeight: storedUser().weight ?? undefined },
        ...{ sumStep, step, meters: 0, startTime, endTime },
      },
    }),
  })
  const { clock, reports, music } = workout

  const tellStatus = (status: 0 | 1) => addMotionstate({ status, userId: userId() })

  /** A report goes first and says when it was, since that may be long ago. */
  function change(status: 0 | 1) {
    const at = Date.now()
    workout.change(async () => {
      if (!hasBegun) return status ? open() : undefined
      for (let tries = 0; tries < 5 && !workout.isOver() && !reports.send(at);) {
        if (isOnline.value) tries++
        await new Promise<void>((resolve) => pageTimer(500, resolve))
      }
      await tellStatus(status)
    })
  }

  async function open() {
    if (isResumed) {
      if (!(await workout.findOpen())) return
      await tellStatus(1)
    } else {
      const before = await getGauldFalcon().then(answered)
      if (workout.isOver()) return
      const { projectType, projectTypeParent } = treadmill
      const piece = workoutMusic(music.BeinuseList)
      const body = {
        ...piece,
        projectType,
        projectTypeParent,
        sportType: 1,
        sid: before.sid,
      } as const
      /** It ends any other that was open. */
      const whatBecame = async () => {
        const now = await getGauldFalcon().then(answered)
        const isNew = before.projectType !== projectType || now.second < before.second
        return now.projectType === projectType && isNew
      }
      await addTrajectory(body, { whatBecame })
    }
    hasBegun = true
    void reports.read()
    const isLate = !isResumed && Date.now() - startedAt > 15_000
    pageTimer(1000, () => reports.connect(isLate ? startedAt : undefined))
  }

  function begin(resumes: boolean) {
    isResumed = resumes
    music.getMusic()
    workout.change(open)
    reports.keepReading()
    void checkLocationPermission()
    // Only so that the system lets the app run on behind a dark screen.
    startLocation(() => undefined)
  }

  function pause() {
    if (workout.isOver()) return
    workout.SwiperCurrnet = 0
    music.pause()
    void reports.catchUp()
    clock.stop()
    toast(pauseNotice)
    change(0)
  }

  function gorun() {
    if (workout.isOver()) return
    workout.popupShow = false
    workout.SwiperCurrnet = 1
    change(1)
    clock.start()
    music.play()
  }

  /** When saving fails the page stays, for another try. */
  const { submit: finish, submitting: ending } = useSubmit(async (saves: boolean) => {
    if (workout.isOver()) return
    const finished = workout
      .settled()
      .then(reports.deliver)
      .then(() => endWorkout(treadmill, isResumed ? 0 : startedAt))
    const id = await (saves ? finished : finished.catch(tellFailure))
    forgetMusic(treadmill.moveType)
    if (!saves) return workout.leave()
    motionClick('motion_submit', chosen?.name)
    workout.showSummary(id)
  })

  function EndConditions() {
    if (workout.isTooShort()) workout.popupShow = !workout.isOver()
    else void finish(true)
  }

  const addEnd = () => finish(false)

  return { workout, moveType: chosen?.moveType, ending, begin, pause, gorun, EndConditions, addEnd }
}
