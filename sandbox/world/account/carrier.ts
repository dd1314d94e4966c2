/**
 * The mobile carrier vouches for the number of the phone's own SIM card. Its tokens are only
 * worth something to the simulated phone.
 */
const prefix = 'sim-'

export const carrierNumber = (token: string) =>
  token?.startsWith(prefix) ? token.slice(prefix.length) : undefined
