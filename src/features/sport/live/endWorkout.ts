import { watch } from 'vue'
import { getEndAuto, getEndfinish, getGauldFalcon, getrunRecor } from '@/api/sport'
import { answered } from '@/host/failure'
import { isOpen, type Sport } from '@/api/sports'
import type { usePage } from '@/host/pages'
import { toTell } from '../untold'

/** Ms for which a line that keeps silent may hold the user at the end of a workout. */
const longestSilence = 15_000

/**
 * Leads the user away from an `end` on which nothing has been heard for long. Where much is still to
 * be told, a slow line may take longer.
 */
export function unlessSilent<Result>(
  end: Promise<Result>,
  pageTimer: ReturnType<typeof usePage>['pageTimer'],
  leave: () => void,
) {
  const start = () =>
    pageTimer(longestSilence, () => {
      stopWatching()
      leave()
    })
  let stop = start()
  const stopWatching = watch(toTell, () => {
    stop()
    stop = start()
  })
  return end.finally(() => {
    stopWatching()
    stop()
  })
}

/** The latest record of a sport's family. */
export async function latestRecord({ projectTypeParent }: Sport) {
  const params = { projectTypeParent, current: 1, size: 1 }
  return (await getrunRecor({ params }).then(answered)).records.at(0)
}

/** The record of a workout that has ended, if it was long enough to leave one. */
async function recordOf(sport: Sport, earlier?: string) {
  const latest = await latestRecord(sport)
  const isIt = latest?.projectType === sport.projectType && latest.id !== earlier
  return isIt ? latest.id : null
}

/**
 * Ends the open workout and answers the id of its record. One that is no longer open has ended
 * already: the reply was lost, another phone ended it, or it ended by itself. Then its record is the one
 * that isn't the `earlier`.
 */
export function endWorkout(sport: Sport, earlier?: string) {
  async function whatBecame() {
    const state = await getGauldFalcon().then(answered)
    if (isOpen(state) && state.autoFinishFlag !== 1) return false
    if (isOpen(state)) await getEndAuto()
    return recordOf(sport, earlier)
  }
  // However late it arrives, it ends none that has gone on since.
  return getEndfinish({ params: { at: Date.now() }, whatBecame, orByOthers: true })
}
