import { pairSuperLike, type Swipe } from '@/api/pairLink'
import { emitAppEvent } from '@/common/events'
import { toast } from '@/host/overlays'

export type Verdict = 'love' | 'dislike'

export const swipeOf = (uid: string, verdict: Verdict): Swipe => ({
  action: verdict === 'love' ? 1 : 0,
  uid,
})

export const tellLimit = () => toast('今日次数已达上限')

/** Decides on somebody who came by a list. Undefined when that met the day's limit, which is told. */
export async function superSwipe(uid: string, verdict: Verdict) {
  const result = await pairSuperLike(swipeOf(uid, verdict))
  if (result.canSwipeCount <= 0) return void tellLimit()
  emitAppEvent('partner:decided', uid)
  return result
}
