import type { ApiEnvelope } from '../../src/api/model'
import { answerTo } from '../answer'
import { web } from '../server'
import { filled } from './fields'
import { inputOf } from './inputs'

/** For tests that call endpoints by the dozen: names what matters, the rest is left blank. */
export async function ask(token: string, [method, path]: [string, string], given?: unknown) {
  const input = inputOf(method, path)
  const query = Object.entries(filled(input.query, given) ?? {}).filter(([, it]) => it != null)
  const sent = await web.request(`${path.split('?')[0]}?${new URLSearchParams(query)}`, {
    method,
    headers: { 'bv-Auth': `bearer ${token}` },
    body: method === 'POST' ? JSON.stringify(filled(input.body, given) ?? {}) : undefined,
  })
  // What is streamed is still being written: the call counts by what it changes.
  if (sent.headers.get('Content-Type') === 'text/event-stream') return { text: '' }
  const text = await sent.text()
  if (!sent.ok) throw new Error(`${path} answers ${sent.status}: ${text}`)
  const reply = JSON.parse(text) as ApiEnvelope
  if (answerTo(method, path)!.bare) return { text, data: reply }
  return { text, data: reply.data, refusal: reply.code === 200 ? undefined : reply.msg }
}
