import { setClient, type Call } from '../src/api/endpoint'
import type { ApiEnvelope } from '../src/api/model'
import { web } from './server'
import { userWith, signIn } from './world/account/accounts'

/**
 * Lets a test call the backend by the app's own functions, without the app around: signed in as the
 * demo user, or as whoever has the number. Answers how a call goes its way.
 */
export function callAs(phone?: string) {
  const token = signIn(userWith(phone))
  const client = async ({ method, path, params = {}, body }: Call) => {
    const query = new URLSearchParams(Object.entries(params).filter(([, value]) => value != null))
    const reply = await web.request(`${path}?${query}`, {
      method,
      headers: { 'bv-Auth': `bearer ${token}` },
      body: method === 'POST' ? JSON.stringify(body ?? {}) : undefined,
    })
    const { code, msg, data, malformed } = (await reply.json()) as ApiEnvelope & {
      malformed?: string
    }
    if (code !== 200) throw new Error(malformed ? `${path}: ${malformed} is malformed` : msg)
    return data
  }
  setClient(client)
  return client
}

/** For an endpoint that must not be sent twice: here no reply gets lost. */
export const once = { whatBecame: async () => false as const }
