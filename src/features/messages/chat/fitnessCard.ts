import { sendUserInfo } from '@/api/mineSettings'
import { getMsgType } from '@/chat/messages'
import { useNoted } from '@/composables/useNoted'
import { noteCards } from './ownCards'

/**
 * Sends the user's fitness information to a coach. The backend puts its card into their chat.
 * `isAsked`: a coach waits for it.
 */
export function useFitnessCard(isAsked: () => boolean) {
  const sendNoted = useNoted(noteCards, isAsked)
  return (uid: string, orderNumber: string) =>
    sendNoted((hasCard) =>
      sendUserInfo(
        { uid, orderNumber },
        {
          whatBecame: () =>
            hasCard(uid, (message) => getMsgType(message) === 'PreClassFitnessInfoCard'),
        },
      ),
    )
}
