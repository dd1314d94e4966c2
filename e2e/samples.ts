import { readdirSync } from 'node:fs'
import type { Locator } from '@playwright/test'
import type { Account } from '../sandbox/world/account/accounts.ts'
import type { Route } from '../src/app.config.ts'
import type { Queries } from '../src/host/pages/index.ts'

/** A text to tap, or anything else that is done on the page in sight. */
export type Step = string | ((view: Locator) => Promise<unknown>)

/** A page with its own sample, or with the one that stands beside it. */
export type Stop = Route | { [Page in Route]: [Page, Sample<Page>] }[Route]

/** How a page is reached that reads the page below it. */
export class Way<Query> {
  constructor(
    readonly below: Stop,
    readonly steps: Step[],
    /** Without one, the steps lead to the page. */
    readonly link?: { query?: Query },
  ) {}
}

/** These steps on the page below lead to it. */
export const from = (below: Stop, ...steps: Step[]) => new Way<never>(below, steps)

/** A link opens it over the page below, `after` some steps on that one. */
export const over = <const Query = never>(
  below: Stop,
  { query, after = [] }: { query?: Query; after?: Step[] } = {},
) => new Way<Query>(below, after, { query })

export const fill = (placeholder: string, text: string) => (view: Locator) =>
  view.getByPlaceholder(placeholder).fill(text)

type QueryOf<Page extends Route> = Page extends keyof Queries ? Queries[Page] : undefined
type Sample<Page extends Route> = QueryOf<Page> | Way<QueryOf<Page>>

/**
 * What a page needs to show something: its query, or the way to it. A sample is made in the sandbox's
 * world as it then stands, for the user who is signed in, and gives them the record that they lack.
 */
export type Samples = { [Page in Route]?: (user: Account) => Sample<Page> }

/** The default exports of `e2e/<area>/*.samples.ts`. */
export async function loadSamples() {
  const names = readdirSync(import.meta.dirname, { recursive: true, encoding: 'utf8' })
  const modules = names
    .filter((name) => name.endsWith('.samples.ts'))
    .sort()
    .map((name) => import(`./${name}`) as Promise<{ default: Samples }>)
  return (await Promise.all(modules)).map((module) => module.default)
}
