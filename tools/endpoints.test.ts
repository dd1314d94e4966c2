import { readdirSync, readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { answerTo } from '../sandbox/answer.ts'
import '../sandbox/server.ts'
import type { EndpointInfo } from '../src/api/endpoint.ts'

const src = new URL('../src/', import.meta.url)
const imports = /(?:import|export) (?:\{([^}]*)\}|\* as (\w+)) from '[@./]+\/api\/(\w+)'/g

/** The endpoints that a file takes from the catalogue. Who picks by `api[name]` may take any. */
async function* takenBy(text: string) {
  for (const [, listed, namespace, module] of text.matchAll(imports)) {
    const exported: Record<string, Partial<EndpointInfo>> = await import(`../src/api/${module}.ts`)
    for (const [name, { method, path }] of Object.entries(exported)) {
      const isTaken = namespace
        ? new RegExp(`\\b${namespace}(\\.${name}\\b|\\[)`).test(text)
        : new RegExp(`(^|,)\\s*${name}\\b`).test(listed)
      if (method && path && isTaken) yield { method, path }
    }
  }
}

it('the sandbox answers every endpoint that the app calls', async () => {
  const files = readdirSync(src, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /(?<!\.test)\.(ts|vue)$/.test(file),
  )
  const called = []
  for (const file of files) {
    for await (const endpoint of takenBy(readFileSync(new URL(file, src), 'utf8')))
      called.push({ ...endpoint, file })
  }
  // Were the imports written another way, none would be found, and none be missing.
  expect(called.length).toBeGreaterThan(400)
  expect(called.filter(({ method, path }) => !answerTo(method, path))).toEqual([])
}, 60_000)
