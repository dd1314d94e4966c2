import { Failure } from '@/host/failure'
import { getStored } from '@/host/storage'

/** Fails once a login has ended: whoever signs in next has nothing to do with what belonged to it. */
export function stayIn(login: string) {
  if (login !== getStored('token')) throw new Failure('signedOut', 'The login has ended')
}
