/**
 * Presses "back" in a whole Chromium, as an Android phone has it: `npm run test:phone`. The journeys
 * of `npm test` can't see what it does there: theirs obeys the app in all, and each of their questions
 * counts as a tap. Here nothing is asked of the page between two presses.
 */
import assert from 'node:assert/strict'
import { setTimeout as wait } from 'node:timers/promises'
import { stack } from '../../e2e/pageStack.ts'
import { certificateFor } from '../../sandbox/certificate.ts'
import { startSandbox } from '../../sandbox/server.ts'
import { freshBuild } from '../freshBuild.ts'
import { firstRunDone, storeFirst } from '../signedIn.ts'
import { until, walk } from '../walk.ts'
import { openPhone } from './browser.ts'

const certificate = await certificateFor(['localhost'], '.cache/certificate.json')
const sandbox = await startSandbox({ app: freshBuild(), certificate, sketches: true })
const phone = await openPhone()
await storeFirst(phone.browser, { ...firstRunDone, hiddenNewGuidance: true })
let [page] = phone.browser.pages()

/** The page in sight: pages below it stay in the document. */
const view = () => page.locator('.page:not([aria-hidden])')
const tap = (name: string | RegExp) => page.getByRole('button', { name }).last().tap()
const coach = () => view().getByRole('article').first()

const areOpen = (...above: string[]) =>
  until(async () => assert.deepEqual(await stack(page), ['pages/coach/index', ...above]))

const roads = {
  async 'one tap signs in'() {
    await page.goto(sandbox.url)
    await page.getByRole('dialog', { name: '一键登录' }).waitFor()
    await tap('一键登录')
    await tap(/^同意$/)
    await areOpen()
  },

  async 'from the comments on a coach to the coaches'() {
    await coach().tap()
    await view().getByRole('button', { name: /^评价/ }).first().tap()
    await areOpen('subPackages/coachOrUser/detail', 'subPackages/coachOrUser/evaluate')
    await phone.back(2)
    await areOpen()
  },

  async 'from the times of an order form to the coaches'() {
    await coach().getByText('去下单').tap()
    await page.getByRole('tab', { name: '教练到家' }).tap()
    await tap('确认下单')
    await tap('课程开始时间')
    await view().getByRole('radio').first().waitFor()
    await phone.back(2)
    await areOpen()
  },

  async 'from below a web page to the coaches, whatever links were followed in it'() {
    await coach().tap()
    await view().getByRole('button', { name: /^评价/ }).first().waitFor()
    await page.evaluate(() => (location.hash = '/subPackages/serve/service'))
    const site = view().locator('iframe').contentFrame()
    const call = site.getByRole('link', { name: '拨打' })
    await call.waitFor()
    // What is followed before all has come takes the place of the page that it stands on.
    await wait(1000)
    await site.locator('body').evaluate((body) => (body.innerHTML = '<a href="?on">on</a>'))
    await site.getByRole('link', { name: 'on' }).tap()
    await call.waitFor()
    await view().getByRole('button', { name: '返回' }).tap()
    await areOpen('subPackages/coachOrUser/detail')
    await phone.back()
    await areOpen()
  },

  async 'out of the app by one press, where nothing is open'() {
    page = await phone.openTab(sandbox.url)
    await coach().tap()
    await areOpen('subPackages/coachOrUser/detail')
    await phone.back()
    await page.waitForFunction(() => !history.state)
    assert(!(await phone.back()), 'It has gone somewhere')
  },

  async 'never out of a run'() {
    const start = 'subPackages/sport/cityRun'
    await page.evaluate((route) => (location.hash = `/${route}`), start)
    await tap('GO')
    await areOpen(start, 'subPackages/sport/RealTime')
    assert(await phone.back(4), 'The phone shows its home screen')
    await areOpen(start, 'subPackages/sport/RealTime')
  },
}

const failed = await walk(roads, () => page.screenshot())
await phone.close()
await sandbox.close()
process.exit(failed)
