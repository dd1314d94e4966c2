import { ref } from 'vue'
import { treadmill as onTreadmill, type Sport } from '@/api/sports'
import { motionClick } from '@/common/usage'
import { useSubmit } from '@/composables/useSubmit'
import { askForOpen, longestCut } from '@/features/sport/trackService'
import { ignoreFailure } from '@/host/failure'
import { locate } from '@/host/location'
import { toast } from '@/host/overlays'
import { onShow, push, usePage } from '@/host/pages'
import {
  checkStepPermission,
  grantedStepPermission,
  hasStepCounter,
  initStep,
} from '@/host/stepCounter'
import { getStored } from '@/host/storage'
import { isIos } from '@/host/system'

/** Ms for which GO waits to hear of an open workout. */
const longestCheck = 3000

/** From GO to the countdown, or straight into the workout that is still open. */
export function useStart(shown: () => Sport) {
  const { isInSight, pageTimer } = usePage()
  const showLocation = ref(false)
  const showSportPermission = ref(false)
  /** Whether an outdoor workout, or one on the treadmill, can be resumed. */
  let moveShow = false
  let treadmill = false

  /** Answers whether it is known. */
  async function check() {
    const open = await askForOpen().catch(ignoreFailure)
    if (!open) return false
    const goesOn = open.autoFinishFlag !== 1
    treadmill = goesOn && open.projectType === onTreadmill.projectType
    moveShow = goesOn && !treadmill && Boolean(open.trid)
    return true
  }
  onShow(() => void check())

  /** Without an answer, the phone still knows in which workout its app was ended. */
  function recall() {
    const cut = getStored('runningWorkout')
    if (!cut || Date.now() - cut.at > longestCut) return
    moveShow = cut.isOutdoors
    treadmill = !cut.isOutdoors
  }

  const handleStartSport = () =>
    moveShow
      ? push('subPackages/sport/RealTime', { run: 'Resume' })
      : push('subPackages/sport/backwards')

  const handleStartRun = () =>
    treadmill
      ? push('subPackages/sport/RealTreadmill', { run: 'Resume' })
      : push('subPackages/sport/backwards', { type: onTreadmill.moveType })

  const { submit: start, submitting: starting } = useSubmit(async () => {
    const sport = shown()
    motionClick('motion_look', sport.name)
    const [fix, isKnown] = await Promise.all([
      locate().catch(ignoreFailure),
      // A start in place of the workout that is open would end it, and another tab may have left one
      // since this page was shown. On a dead line there is no telling.
      Promise.race([
        check(),
        new Promise<false>((resolve) => pageTimer(longestCheck, () => resolve(false))),
      ]),
    ])
    if (!isKnown) recall()
    // A fix may take seconds, and the user has turned to something else.
    if (!isInSight() || shown().moveType !== sport.moveType) return
    if (!fix) return (showLocation.value = true)
    if (hasStepCounter && !grantedStepPermission()) return (showSportPermission.value = true)
    // Outdoors the way is measured by places.
    if (!hasStepCounter && !sport.isOutdoors) return toast('电脑无法计步，请用手机开始')
    const isUnderWay = await (sport.isOutdoors ? handleStartSport() : handleStartRun())
    if (!isUnderWay) return
    // Whoever is back from there has ended it, which no network may be there to tell.
    moveShow = treadmill = false
    if (!isIos() && (await checkStepPermission())) {
      initStep({ contentTitle: '计步器', contentText: '正在后台运行' })
    }
  })

  return { start, starting, showLocation, showSportPermission }
}
