import type { ImSendRecord } from '@/chat/common'
import type { ImMessage } from '@/chat/messages'
import { handOver, type Outgoing, type SendMessage } from './outgoing'

interface Sending {
  /** Who writes to whom, and the notification. */
  address: (outgoing: Outgoing) => ImSendRecord
  onSaved: (message: ImMessage) => void
  /** Also when it failed. */
  onSent: (message: ImMessage) => void
}

/** The one way by which messages leave a chat's page. */
export const useSending =
  ({ address, onSaved, onSent }: Sending): SendMessage =>
  (outgoing) => {
    // Without an account the engine saves nothing. Else it does at once, but for a video's cover.
    let isSaved = false
    handOver(
      outgoing,
      address(outgoing),
      ({ message }) => {
        isSaved = true
        onSaved(message)
      },
      ({ message }) => onSent(message),
    )
    return isSaved
  }
