/** The service that keeps the way of a workout, apart from the workout itself. */
import { getGauldFalcon } from '@/api/sport'
import * as service from '@/api/track'
import type { GatheredPoint, PointBatch, TrackIds } from '@/api/track'
import { oneAtATime } from '@/common/oneAtATime'
import { userId } from '@/common/profile'
import { directRequest } from '@/config/request'
import { answered, asksForPatience, Failure, onFailure } from '@/host/failure'
import { change, untold, type Stretch } from './untold'

/** A new track of the user's terminal, which is made at the first need. */
export async function openTrack(): Promise<TrackIds> {
  const { sid } = await getGauldFalcon().then(answered)
  const terminal = { sid, name: userId() }
  const known = await service.queryTerminal({ params: terminal }).then(answered)
  const tid = known.tid && known.tid !== -1 ? known.tid : (await service.addTerminal(terminal)).tid
  const { trid } = await service.addTrack({ sid, tid, sentAt: Date.now() })
  return { sid, tid, trid }
}

/** The user needn't read what the service refuses. It has heard that too, and says the same again. */
async function upload(batch: PointBatch) {
  const { path } = service.uploadPoints
  const data = { ...batch, sentAt: Date.now() }
  const { statusCode, data: reply } = await directRequest('POST', path, { data })
  const isHeard = statusCode < 500 && reply?.code && !asksForPatience({ message: reply.msg ?? '' })
  if (!isHeard) throw new Failure('noAnswer', path)
}

const mostInABatch = 500

/**
 * Uploads all points whose stretch the backend knows: the first ones tell where it went on. A batch that
 * isn't taken stays, and holds up no other.
 */
export const uploadWay = oneAtATime(async () => {
  let reached = 0
  const isNext = ({ at }: GatheredPoint) => at > reached
  const isKnown = ({ trid, begins }: Stretch) => trid && !begins
  const find = () => untold().find((one) => isKnown(one) && one.points.some(isNext))
  for (let stretch = find(); stretch; stretch = find()) {
    const { sid, tid, trid } = stretch as TrackIds
    const points = stretch.points.filter(isNext).slice(0, mostInABatch)
    const from = points[0].at
    const to = (reached = points.at(-1)!.at)
    const isTaken = await upload({ sid, tid, trid, points }).then(
      () => true,
      onFailure(() => false),
    )
    if (isTaken)
      change(stretch, (now) => ({ points: now.points.filter(({ at }) => at < from || at > to) }))
  }
})
