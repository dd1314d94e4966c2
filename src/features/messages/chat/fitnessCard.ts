import { sendUserInfo } from '@/api/mineSettings'
import { getMsgType } from '@/chat/messages'
import { noteCards } from './ownCards'

/** Sends the user's fitness information to a coach. The backend puts its card into their chat. */
export async function sendFitnessCard(coachId: string, orderNumber: string) {
  const whatBecame = await noteCards(
    coachId,
    (message) => getMsgType(message) === 'PreClassFitnessInfoCard',
  )
  await sendUserInfo({ uid: coachId, orderNumber }, { whatBecame })
}
