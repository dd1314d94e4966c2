import { mkdtempSync, rmSync } from 'node:fs'
import { get } from 'node:https'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, afterEach, expect, it, vi } from 'vitest'
import { certificateFor } from './certificate'
import { startSandbox } from './server'

const folder = mkdtempSync(join(tmpdir(), 'certificate-'))
const file = join(folder, 'kept.json')
afterEach(() => void vi.useRealTimers())
afterAll(() => rmSync(folder, { recursive: true }))

it('is trusted by whoever installs its authority', async () => {
  const certificate = await certificateFor(['localhost', '127.0.0.1'], file)
  const sandbox = await startSandbox({ app: '.', certificate })
  const address = `${sandbox.url.replace('localhost', '127.0.0.1')}/manifest.webmanifest`
  const status = await new Promise((resolve, reject) =>
    get(address, { ca: certificate.authority }, (reply) => resolve(reply.statusCode)).on(
      'error',
      reject,
    ),
  ).finally(sandbox.close)
  expect(status).toBe(200)
})

it('is kept until the machine has another address or its time runs out', async () => {
  const atHome = await certificateFor(['localhost', '192.168.1.7'], file)
  expect(await certificateFor(['localhost', '192.168.1.7'], file)).toEqual(atHome)
  const atWork = await certificateFor(['localhost', '10.0.0.3'], file)
  expect(atWork).not.toEqual(atHome)
  vi.setSystemTime(Date.now() + 90 * 86_400_000)
  expect(await certificateFor(['localhost', '10.0.0.3'], file)).not.toEqual(atWork)
})
