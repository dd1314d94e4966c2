import { expect, type Page } from '@playwright/test'
import { userWith } from '../sandbox/world/account/accounts.ts'
import type { Route } from '../src/app.config.ts'
import { buildRoute } from '../src/host/address.ts'
import { networkOf, soon } from './network.ts'
import { follow, stack } from './pageStack.ts'
import { loadSamples, Way, type Samples, type Step, type Stop } from './samples.ts'

const samples: Samples = Object.assign({}, ...(await loadSamples()))

export const hasSample = (route: Route) => route in samples

/** Whether a link opens the page, or only a tap on the one below it. */
export function opensByLink(route: Route, user = userWith()) {
  const sample = samples[route]?.(user)
  return !(sample instanceof Way) || sample.link !== undefined
}

/**
 * Opens a page in the running app with something to show, and waits for its first replies. The pages
 * that it needs below it stay open. `justBefore`: runs once only the page itself is still to open.
 */
export async function openSample(
  page: Page,
  stop: Stop,
  user = userWith(),
  justBefore?: () => Promise<unknown>,
) {
  const network = networkOf(page)
  const [route, sample] = typeof stop === 'string' ? [stop, samples[stop]?.(user)] : stop
  const way = sample instanceof Way ? sample : undefined
  if (way) {
    await openSample(page, way.below, user)
    for (const step of way.steps) await take(page, step)
  }
  await justBefore?.()
  const before = await stack(page)
  const link = way ? way.link : { query: sample }
  if (link) await follow(page, buildRoute(route, link.query))
  // Some pages lead on at once, as the login's first ones do.
  const hasOpened = (now: string[]) => now.at(-1) === route || (!way && `${now}` !== `${before}`)
  await expect
    .poll(() => stack(page).then(hasOpened), { ...soon, message: `${route} opens` })
    .toBe(true)
  await network.settle()
}

/** Takes a step on the page in sight, and waits for what it asked for. */
export async function take(page: Page, step: Step, { settles = true, timeout = 10_000 } = {}) {
  const view = page.locator('.page:not([aria-hidden])')
  // A sheet stands after the page that it covers.
  if (typeof step === 'string')
    await view.getByText(step).filter({ visible: true }).last().click({ timeout })
  else await step(view)
  if (settles) await networkOf(page).settle()
}
