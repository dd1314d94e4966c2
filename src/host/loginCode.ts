import { Failure } from './failure'
import { isOnline } from './line'

/** A one-time code by which another service knows the user. No browser has one: it is made up. */
export async function getLoginCode() {
  if (!isOnline.value) throw new Failure('unavailable', 'No login code without a network')
  return crypto.getRandomValues(new Uint32Array(3)).join('')
}
