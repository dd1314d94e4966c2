import { getNickname } from '@/api/message'
import { answered, ignoreFailure, onFailure } from '@/host/failure'
import { isOnline } from '@/host/network'

/**
 * What the other side of a chat calls the user. It titles the notification of each message, and is
 * asked for ahead: when the chat opens, and with each message for the next one. Without a network it
 * fails, as the message would.
 */
export function useNickname(uid?: string) {
  function ask() {
    const nickname = getNickname({ params: { uid } }).then(answered)
    nickname.catch(ignoreFailure)
    return nickname
  }
  let ahead = ask()
  return () => {
    const known = ahead
    const next = (ahead = ask())
    return isOnline.value ? known.catch(onFailure(() => next)) : next
  }
}
