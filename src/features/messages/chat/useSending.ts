import type { ImSendRecord } from '@/chat/common'
import type { ImMessage } from '@/chat/messages'
import { handOver, type Outgoing, type SendMessage } from './outgoing'

interface Sending {
  /** Who writes to whom, and the notification. Without it the message isn't sent. */
  address: (outgoing: Outgoing) => Promise<ImSendRecord | undefined>
  onSaved: (message: ImMessage) => void
  /** Also when it failed. */
  onSent: (message: ImMessage) => void
}

/** The one way by which messages leave a chat's page. */
export function useSending({ address, onSaved, onSent }: Sending): SendMessage {
  let earlier: Promise<unknown> = Promise.resolve()

  return async function sendMessage(outgoing) {
    // Look-ups overtake each other; nine pictures must not.
    const turn = Promise.all([address(outgoing), earlier])
    earlier = turn
    const [record] = await turn
    if (!record) return false

    // Without an account the engine saves nothing. Else it does at once, but for a video's cover.
    let isSaved = false
    handOver(
      outgoing,
      record,
      ({ message }) => {
        isSaved = true
        onSaved(message)
      },
      ({ message }) => onSent(message),
    )
    return isSaved
  }
}
