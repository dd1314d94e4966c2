import { readdirSync } from 'node:fs'
import { expect, type Locator } from '@playwright/test'
import type { Account } from '../sandbox/world/account/accounts.ts'
import type { EndpointInfo } from '../src/api/endpoint.ts'
import type { Step, Stop } from './samples.ts'

/** A text that is read, or whatever else is looked for. */
export type Sight = string | RegExp | ((view: Locator) => Promise<unknown>)

/** A tap that changes something at the backend. */
export interface Send {
  /** How the user must be for it. */
  given?: (user: Account) => unknown
  /** Where it stands. Its sample says what lies below. */
  at: Stop
  endpoint: Pick<EndpointInfo, 'method' | 'path'>
  /** What is filled in or opened before. */
  before?: Step[]
  tap: Step
  /** How much of it the backend has, for what must not happen twice. */
  kept?: (user: Account) => number
  /** What is read at once, where the page doesn't say that it is under way. */
  atOnce?: Sight
  /** Its tap needs another answer first, such as the id of what it saves, or how a toggle stands. */
  comesSecond?: boolean
  /** It stays on offer once it is done: a second tap asks for a second one. */
  isRepeatable?: boolean
  /** What is read once it is done, on this page or the next one. */
  shows?: Sight
  /** What is read on the page below when the user was back there before it was done. */
  below?: Sight
}

/** A heart is red at once, and a second tap takes it back. */
export const heart = (name: string) => ({
  tap: (view: Locator) => view.getByRole('button', { name }).first().click(),
  atOnce: (view: Locator) =>
    expect(view.getByRole('button', { name }).first()).toHaveAttribute('aria-pressed', 'true'),
  comesSecond: true,
  isRepeatable: true,
})

/** The default exports of `e2e/<area>/*.sends.ts`, by what they do. */
export async function loadSends() {
  const names = readdirSync(import.meta.dirname, { recursive: true, encoding: 'utf8' })
  const modules = names
    .filter((name) => name.endsWith('.sends.ts'))
    .sort()
    .map((name) => import(`./${name}`) as Promise<{ default: Record<string, Send> }>)
  return (await Promise.all(modules)).flatMap((module) => Object.entries(module.default))
}
