import { getNickname } from '@/api/message'
import type { ImMessage } from '@/chat/messages'
import { tellFailure } from '@/composables/useSubmit'
import { handOver, pushTextOf, type SendMessage } from '@/features/messages/chat/outgoing'
import { answered } from '@/host/failure'
import { envelope, type Sides } from './envelope'

interface Progress {
  onSaved: (message: ImMessage) => void
  /** Also when it failed. */
  onSent: (message: ImMessage) => void
}

/** The one way by which messages leave the page. */
export function useSending(sides: () => Sides, { onSaved, onSent }: Progress): SendMessage {
  let earlier: Promise<unknown> = Promise.resolve()

  return async function sendMessage(outgoing) {
    const lookUp = getNickname({ params: { uid: sides().friend.id } })
    // Look-ups overtake each other; nine pictures must not.
    const turn = Promise.all([lookUp.then(answered).catch(tellFailure), earlier])
    earlier = turn
    const [remark] = await turn
    if (remark === undefined) return false

    // Without an account the engine saves nothing. Else it does at once, but for a video's cover.
    let isSaved = false
    handOver(
      outgoing,
      envelope(sides(), remark, pushTextOf(outgoing)),
      ({ message }) => {
        isSaved = true
        onSaved(message)
      },
      ({ message }) => onSent(message),
    )
    return isSaved
  }
}
