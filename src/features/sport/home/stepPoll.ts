import { getNowStepNumber, updateStepTotal } from '@/api/sport'
import { directRequest } from '@/config/request'
import { ignoreFailure } from '@/host/failure'
import { usePage } from '@/host/pages'
import { grantedStepPermission, queryStepCounter } from '@/host/stepCounter'

const period = 5000

/**
 * Tells the backend today's steps and reads them back; answers whether both went through. It fails
 * without a word, since the next upload carries the newer count anyway.
 */
export async function uploadSteps(sportStep: number) {
  const succeeds = async (...call: Parameters<typeof directRequest>) =>
    (await directRequest(...call).catch(ignoreFailure))?.data?.code === 200

  return (
    (await succeeds('POST', updateStepTotal.path, { data: { sportStep } })) &&
    succeeds('GET', getNowStepNumber.path)
  )
}

/** Reads the step counter every five seconds, until it is stopped or its page closes. */
export function useStepPoll(hear: (steps: number) => unknown) {
  const { pageInterval } = usePage()
  let stop: (() => void) | undefined
  const stopTimer = () => stop?.()

  /** Does nothing without the permission to count steps. */
  function startTimer() {
    stopTimer()
    if (!grantedStepPermission()) return
    stop = pageInterval(period, async () => hear((await queryStepCounter()).numberOfSteps))
  }
  return { startTimer, stopTimer }
}
