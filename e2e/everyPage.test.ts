import type { Page, Request } from '@playwright/test'
import { userWith } from '../sandbox/world/account/accounts.ts'
import { pages } from '../src/app.config.ts'
import { buildRoute } from '../src/host/address.ts'
import type { Queries } from '../src/host/pages.ts'
import { expect, test } from './phone.ts'
import { loadSamples } from './samples.ts'

/** Opens each page as a link may; the journey's own watch finds what is wrong with it. */
const samples = await loadSamples()
const visits = pages.flatMap(({ route }) => {
  const own = samples.flatMap((some) => some[route as keyof Queries] ?? [])
  return (own.length ? own : [undefined]).map((sample) => ({ route, sample }))
})
/** So many share one start of the app. */
const share = 20

/** Has nothing for the page above it. */
const ground = 'subPackages/mine/setup/about/introduce'
const soon = { intervals: [10, 20, 50] }

function watchNetwork(page: Page) {
  const underWay = new Set<Request>()
  const calls: Request[] = []
  page.on('request', (request) => {
    // A player keeps its request open.
    if (request.resourceType() !== 'media') underWay.add(request)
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
    /** Waits for quiet, and answers the calls that have ended since the last time. */
    async settle() {
      await expect.poll(isQuiet, soon).toBe(true)
      return calls.splice(0)
    },
  }
}

async function refusalsAmong(calls: Request[]) {
  const refusals = calls.map(async (call) => {
    const text = await (await call.response())?.text()
    return text?.includes('"success":false') ? [`${new URL(call.url()).pathname} ${text}`] : []
  })
  return (await Promise.all(refusals)).flat()
}

for (let first = 0; first < visits.length; first += share) {
  const some = visits.slice(first, first + share)
  test(`pages ${first + 1} to ${first + some.length} open without a fault`, async ({
    page,
    phone,
    faults,
  }) => {
    test.slow()
    const network = watchNetwork(page)
    const isOnGround = async () => (await phone.stack()).slice(1).join() === ground
    await phone.signIn()

    for (const { route, sample } of some) {
      await test.step(route, async () => {
        // At first, and after a page that led elsewhere or held the user back.
        if (!(await isOnGround())) {
          await page.goto('about:blank')
          await phone.open(`/${ground}`)
          await expect.poll(isOnGround, soon).toBe(true)
          await network.settle()
        }
        const link = buildRoute(route, sample?.(userWith()))
        await phone.follow(link)
        await expect.poll(isOnGround, { ...soon, message: link }).toBe(false)
        // The login is inert below the carrier's page.
        const content = page.locator('.page:not(.covered, .closing) .page-content > *').first()
        await expect(content, link).toBeAttached()
        const calls = await network.settle()
        // A sample that the backend refuses shows nothing but the page's failed state.
        if (sample) faults.push(...(await refusalsAmong(calls)))

        if ((await phone.stack()).includes(ground)) await phone.back()
        await network.settle()
        expect.soft(faults.splice(0), link).toEqual([])
      })
    }
  })
}
