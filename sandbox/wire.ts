import { resolveObjectURL } from 'node:buffer'
import { withinProcess } from './here'
import { web } from './server'

/**
 * In place of `fetch`, leads a unit test's calls to the backend without a network, so that they
 * arrive while the clock stands still.
 */
export async function sandboxWire(address: string | URL | Request, options?: RequestInit) {
  const url = String(address)
  // A file of the phone itself
  if (url.startsWith('blob:')) return new Response(await resolveObjectURL(url)!.arrayBuffer())
  return web.request(url, options, withinProcess)
}
