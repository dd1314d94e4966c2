import { setClient } from '../src/api/endpoint'
import { web } from './server'
import { userWith, signIn } from './world/account/accounts'

/**
 * Lets a test call the backend by the app's own functions, without the app around: signed in as the
 * demo user, or as whoever has the number.
 */
export function callAs(phone?: string) {
  const token = signIn(userWith(phone))
  setClient(async ({ method, path, params = {}, body }) => {
    const query = new URLSearchParams(params as Record<string, string>)
    const reply = await web.request(`${path}?${query}`, {
      method,
      headers: { 'bv-Auth': `bearer ${token}` },
      body: method === 'POST' ? JSON.stringify(body ?? {}) : undefined,
    })
    const { code, msg, data } = (await reply.json()) as { code: number; msg: string; data: unknown }
    if (code !== 200) throw new Error(msg)
    return data
  })
}
