import { getNickname } from '@/api/message'
import { askAhead } from '@/common/askAhead'
import { answered } from '@/host/failure'
import { isOnline } from '@/host/network'

/**
 * What the other side of a chat calls the user, which titles the notification of each message. It is
 * asked for when the chat opens, and then with each message for the next one. Without a network it
 * fails, as the message would.
 */
export function useNickname(uid?: string) {
  const ask = () => getNickname({ params: { uid } }).then(answered)
  let known = askAhead(ask)
  return () => {
    const nickname = isOnline.value ? known() : ask()
    known = askAhead(ask)
    return nickname
  }
}
