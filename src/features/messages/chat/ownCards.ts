import { getMessages } from '@/chat/connect'
import { engineReady } from '@/chat/engine'
import { isOwn, normalizeMessage, type ChatMessage } from '@/chat/messages'
import { Failure } from '@/host/failure'
import { chatKind } from '@/host/im/message'

type Fits = (message: ChatMessage) => boolean

/** The latest of the user's cards among the newest messages with somebody. */
async function latestCard(targetId: string, fits: Fits) {
  await engineReady
  const newest = { sentTime: Date.now() + 86_400_000, order: 0, policy: 2, count: 20 }
  return new Promise<string | undefined>((resolve, reject) =>
    getMessages(
      { type: chatKind.private, targetId, channelId: '', ...newest },
      ({ t }) =>
        resolve(
          t
            .filter(isOwn)
            .map((message) => normalizeMessage(message))
            .find(fits)?.messageUId,
        ),
      () => reject(new Failure('noAnswer', 'getMessages:fail')),
    ),
  )
}

/**
 * For a call after which the backend puts a card into a chat in the user's name: notes the latest one,
 * and answers how to find out whether there is a newer one.
 */
export async function noteCards(targetId: string, fits: Fits) {
  const before = await latestCard(targetId, fits)
  return async () => (await latestCard(targetId, fits)) !== before
}
