import { getNickname } from '@/api/message'
import { askAhead } from '@/common/askAhead'
import { answered, isRefusal } from '@/host/failure'
import { wait } from '@/host/wait'

/** Ms that a message waits for it. */
const patience = 3000

/**
 * What the other side of a chat calls the user, which titles the notification of each message. It is
 * asked for when the chat opens, and then with each message for the next one. Without an answer the
 * message takes the last one that is known; a refusal is thrown.
 */
export function useNickname(uid?: string) {
  let latest: Awaited<ReturnType<typeof ask>> = ''
  const ask = () => getNickname({ params: { uid } }).then(answered)
  let next = askAhead(ask)
  return async () => {
    const asked = next()
    next = askAhead(ask)
    const known = asked.catch((error) => {
      if (isRefusal(error)) throw error
      return latest
    })
    latest = await Promise.race([known, wait(patience).then(() => latest)])
    return latest
  }
}
