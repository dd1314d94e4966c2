import { isMobile } from '../../checks'
import { demoUser } from './accounts'

/**
 * The mobile carrier vouches for the number of the phone's own SIM card. Anybody can write the
 * simulated phone's token, so to the network it is worth the demo's number only.
 */
const prefix = 'sim-'

export function carrierNumber(token: string, isFromHere: boolean) {
  const number = token?.startsWith(prefix) ? token.slice(prefix.length) : ''
  return isMobile(number) && (isFromHere || number === demoUser.phone) ? number : undefined
}
