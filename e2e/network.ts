import { expect, type Page, type Request, type Route } from '@playwright/test'
import type { EndpointInfo } from '../src/api/endpoint.ts'

export const soon = { intervals: [10, 20, 50], timeout: 30_000 }

/**
 * The backend does what it is next asked for, and the phone never hears of it; it may wait for that
 * as long as `meanwhile` takes. Answers how to count the times that it was asked. It stays routed:
 * once no route is left, the browser sends on whatever another one still holds.
 */
export async function loseReply(
  page: Page,
  { method, path }: Pick<EndpointInfo, 'method' | 'path'>,
  meanwhile?: () => Promise<unknown>,
) {
  let asked = 0
  await page.route(`**${path.split('?')[0]}*`, async (route) => {
    if (route.request().method() !== method || asked++) return route.fallback()
    await route.fetch()
    await meanwhile?.()
    await route.abort()
  })
  return () => asked
}

/** The phone gives up its next call before the backend hears of it. Answers how to have it arrive after all. */
export async function giveUp(page: Page, { path }: { path: string }) {
  let arrive: () => Promise<unknown>
  const swallow = async (route: Route) => {
    const [url, method] = [route.request().url(), route.request().method()]
    const data = route.request().postData() ?? undefined
    const headers = await route.request().allHeaders()
    arrive = () => page.request.fetch(url, { method, headers, data })
    await route.abort()
  }
  await page.route(`**${path}*`, swallow, { times: 1 })
  return () => arrive()
}

/** Until `letGo`, the backend doesn't hear of it. */
export async function hold(page: Page, { path }: { path: string }) {
  let letGo = () => {}
  const released = new Promise<void>((resolve) => (letGo = resolve))
  await page.route(`**${path}*`, (call) => released.then(() => call.continue()))
  return letGo
}

const watches = new WeakMap<Page, ReturnType<typeof watch>>()

/** The page's requests, watched from the first time that this is asked for. */
export function networkOf(page: Page) {
  if (!watches.has(page)) watches.set(page, watch(page))
  return watches.get(page)!
}

function watch(page: Page) {
  const underWay = new Set<Request>()
  const calls: Request[] = []
  page.on('request', (request) => {
    // A player keeps its request open.
    const plays = request.resourceType() === 'media' || request.url().includes('.flv')
    if (!plays) underWay.add(request)
  })
  page.on('requestfailed', (request) => underWay.delete(request))
  page.on('requestfinished', (request) => {
    underWay.delete(request)
    if (request.resourceType() === 'fetch') calls.push(request)
  })
  // What the app before a restart had asked for is never reported as ended.
  page.on(
    'framenavigated',
    (frame) => frame.url() === 'about:blank' && !frame.parentFrame() && underWay.clear(),
  )

  /** Nothing is under way, and drawing what came has asked for nothing more. */
  async function isQuiet() {
    if (underWay.size) return false
    const known = calls.length
    await page.evaluate(
      () => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))),
    )
    return !underWay.size && calls.length === known
  }

  return {
    settle: () => expect.poll(isQuiet, soon).toBe(true),
    /** The calls that have ended since the last time. */
    takeCalls: () => calls.splice(0),
  }
}

/** Lets the app's clock run on, no faster than its calls are answered. */
export async function letPass(page: Page, seconds: number) {
  for (let left = seconds; left > 0; left -= 4) {
    await page.clock.runFor(Math.min(left, 4) * 1000)
    await networkOf(page).settle()
  }
}
