import { getNickname } from '@/api/message'
import { answered, ignoreFailure } from '@/host/failure'

/**
 * What the other side of a chat calls the user, which titles the notification of each message. No
 * message waits for it: it is asked for when the chat opens, and with each message for the next one.
 */
export function useNickname(uid?: string) {
  let known = ''
  async function ask() {
    const quietly = { toast: false, catch: true }
    const name = await getNickname({ params: { uid }, custom: quietly })
      .then(answered)
      .catch(ignoreFailure)
    known = name ?? known
  }
  void ask()
  return () => {
    void ask()
    return known
  }
}
