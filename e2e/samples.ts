import { readdirSync } from 'node:fs'
import type { Account } from '../sandbox/world/account/accounts.ts'
import type { Queries } from '../src/host/pages.ts'

/**
 * The queries with which the every-page journey opens pages. Each is made in the sandbox's world as
 * it then stands, for the user who is signed in, so that a detail page finds what it is about.
 */
export type Samples = { [Route in keyof Queries]?: (user: Account) => Queries[Route] }

/** The default exports of `e2e/<area>/*.samples.ts`. A page may have a sample in several. */
export async function loadSamples() {
  const names = readdirSync(import.meta.dirname, { recursive: true, encoding: 'utf8' })
  const modules = names
    .filter((name) => name.endsWith('.samples.ts'))
    .sort()
    .map((name) => import(`./${name}`) as Promise<{ default: Samples }>)
  return (await Promise.all(modules)).map((module) => module.default)
}
