import { once } from 'node:events'
import { afterEach, expect, it, vi } from 'vitest'
import { WebSocket } from 'ws'
import { openLine } from './line'
import { startSandbox } from './server'
import { onSocket, pulse } from './sockets'

afterEach(() => void vi.useRealTimers())

it('ends a line without a sign of life, and no other', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  const sandbox = await startSandbox({ app: async () => (_, response) => void response.end() })
  const line = await openLine(sandbox.url)
  const lines = new Map<string, WebSocket>()
  onSocket('/test', (socket, { headers }) => void lines.set(String(headers.who), socket))
  async function connect(url: string, who: string) {
    const phone = new WebSocket(`${url.replace('http', 'ws')}/test`, { headers: { who } })
    phone.on('error', () => {})
    await once(phone, 'open')
    return lines.get(who)!
  }
  const living = await connect(sandbox.url, 'living')
  const lost = await connect(line.url, 'lost')

  line.cut()
  const answer = once(living, 'pong')
  vi.advanceTimersByTime(pulse)
  await answer
  const end = once(lost, 'close')
  vi.advanceTimersByTime(pulse)
  await end
  expect(living.readyState).toBe(WebSocket.OPEN)
  line.close()
  await sandbox.close()
})
