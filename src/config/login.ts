import { watch } from 'vue'
import { Failure } from '@/host/failure'
import { getStored } from '@/host/storage'

/** Fails once a login has ended: whoever signs in next has nothing to do with what belonged to it. */
export function stayIn(login: string) {
  if (login !== getStored('token')) throw new Failure('signedOut', 'The login has ended')
}

/**
 * Whatever is kept in memory of the signed-in user, and not under their login or id, is forgotten
 * here: whoever signs in next has nothing to do with it.
 */
export const onLoginChange = (forget: () => void) =>
  watch(
    () => getStored('token'),
    () => forget(),
    { flush: 'sync' },
  )

let ended: string | undefined

/**
 * Ends the login at the backend because the user wants it. Its chats may hear of that before the app
 * has the reply, and take it for another phone.
 */
export async function endLogin(end: () => Promise<unknown>) {
  ended = getStored('token')
  try {
    await end()
  } catch (error) {
    ended = undefined
    throw error
  }
}

export const isEndedByUser = (login: unknown) => Boolean(login) && login === ended
