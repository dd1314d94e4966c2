import { createHash, randomUUID } from 'node:crypto'
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  writeFileSync,
} from 'node:fs'
import { dirname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { keyOf } from '../answer'
import type { Input } from './shape'

/**
 * What each endpoint takes, read from its types in `src/api`. The compiler needs a second or two
 * for that, so its findings are kept until the catalogue changes.
 */
const here = dirname(fileURLToPath(import.meta.url))
const catalogue = join(here, '../../src/api')
const files = readdirSync(catalogue)
  .filter((name) => /(?<!\.test)\.ts$/.test(name))
  .map((name) => join(catalogue, name))

const hash = createHash('sha1')
for (const file of [...files, join(here, 'derive.ts')]) hash.update(readFileSync(file))
const kept = join(here, `../../.cache/inputs/${hash.digest('hex')}.json`)

if (!existsSync(kept)) {
  const { deriveInputs } = await import('./derive')
  // Several sandboxes may start at once: none must read half a file.
  const draft = `${kept}.${randomUUID()}`
  mkdirSync(dirname(kept), { recursive: true })
  writeFileSync(draft, JSON.stringify(await deriveInputs(files)))
  renameSync(draft, kept)
}

const inputs = JSON.parse(readFileSync(kept, 'utf8')) as Record<string, Input[]>

const anyObject = { is: 'object', fields: {} } as const

/** What an endpoint takes, by any of its declarations. Outside the catalogue: any fields. */
export function inputOf(method: string, path: string): Input {
  const declared = inputs[keyOf(method, path)]
  if (!declared)
    return { query: anyObject, body: method === 'POST' ? anyObject : { is: 'missing' } }
  return {
    query: { is: 'either', of: declared.map(({ query }) => query) },
    body: { is: 'either', of: declared.map(({ body }) => body) },
  }
}
