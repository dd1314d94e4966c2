import {
  likeList,
  pairlinkLike,
  pairlinkList,
  pairlinkMatch,
  pairSuperLike,
  spacePair,
  type SwipeAllowance,
  type SwipeResult,
} from '@/api/pairLink'
import { today } from '@/common/beijing'
import { emitAppEvent } from '@/common/events'
import { findRecord } from '@/common/records'
import { useNoted } from '@/composables/useNoted'
import { answered } from '@/host/failure'
import { toast } from '@/host/overlays'
import { getStored } from '@/host/storage'

export type Verdict = 'love' | 'dislike'

export const noneLeft = ({ canSwipeCount, right }: SwipeAllowance) => canSwipeCount <= 0 && !right

async function readAllowance(): Promise<SwipeAllowance> {
  const params = { cityCode: getStored('cityCode') }
  const { canSwipeCount, right } = answered(await pairlinkList({ params }))
  return { canSwipeCount, right }
}

async function linkWith(uid: string) {
  const { records } = answered(await pairlinkMatch({ params: { current: 1, size: 50 } }))
  for (const { id } of records) {
    if (answered(await spacePair({ params: { id } })).otherUserId === uid) return id
  }
}

/**
 * A like stands in the user's list; a pass shows only in what is left of the day. Without a limit it
 * leaves no trace: at worst that person comes again.
 */
async function swiped(uid: string, verdict: Verdict, before: SwipeAllowance) {
  const allowance = await readAllowance()
  if (verdict === 'dislike')
    return (before.right || allowance.canSwipeCount < before.canSwipeCount) && allowance
  const isLiked = await findRecord(
    (params) => likeList({ params }),
    ({ targetId }) => targetId === uid,
  )
  return Boolean(isLiked) && { ...allowance, linkId: await linkWith(uid) }
}

const swipeOf = (uid: string, verdict: Verdict) =>
  ({ action: verdict === 'love' ? 1 : 0, uid }) as const

/** Decides on a card of the deck. `before`: what the day allowed until then. */
export const swipe = (
  uid: string,
  verdict: Verdict,
  before: SwipeAllowance,
): Promise<SwipeResult> =>
  pairlinkLike(swipeOf(uid, verdict), { whatBecame: () => swiped(uid, verdict, before) })

export const tellLimit = () => toast('今日次数已达上限')

/**
 * Decides on somebody who came by a list. Undefined when the day's limit is told instead. `hasChoice`:
 * there is somebody to decide on.
 */
export function useSuperSwipe(hasChoice: () => boolean) {
  const sendNoted = useNoted(readAllowance, () => hasChoice() && today())
  return (uid: string, verdict: Verdict) =>
    sendNoted(async (before) => {
      const result = await pairSuperLike(swipeOf(uid, verdict), {
        whatBecame: () => swiped(uid, verdict, before),
      })
      // The day's last swipe counts, the next one doesn't, and both leave none.
      if (!noneLeft(before)) emitAppEvent('partner:decided', uid)
      if (noneLeft(result) && !result.linkId) return void tellLimit()
      return result
    })
}
