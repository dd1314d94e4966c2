import { sendUserInfo } from '@/api/mineSettings'
import { getMessages } from '@/chat/connect'
import { engineReady } from '@/chat/engine'
import { getMsgType, isOwn, normalizeMessage } from '@/chat/messages'
import { Failure } from '@/host/failure'
import { chatKind } from '@/host/im/message'

/** The latest card with the user's fitness information among a coach's newest messages. */
async function latestCard(coachId: string) {
  await engineReady
  const newest = { sentTime: Date.now() + 86_400_000, order: 0, policy: 2, count: 20 }
  return new Promise<string | undefined>((resolve, reject) =>
    getMessages(
      { type: chatKind.private, targetId: coachId, channelId: '', ...newest },
      ({ t }) =>
        resolve(
          t
            .filter(isOwn)
            .map((message) => normalizeMessage(message))
            .find((message) => getMsgType(message) === 'PreClassFitnessInfoCard')?.messageUId,
        ),
      () => reject(new Failure('noAnswer', 'getMessages:fail')),
    ),
  )
}

/** Sends the user's fitness information to a coach. The backend puts its card into their chat. */
export async function sendFitnessCard(coachId: string, orderNumber: string) {
  const before = await latestCard(coachId)
  const whatBecame = async () => (await latestCard(coachId)) !== before
  await sendUserInfo({ uid: coachId, orderNumber }, { whatBecame })
}
