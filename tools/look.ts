/**
 * Saves a screenshot of a page, in a world of its own where the demo user is signed in:
 * `npm run look -- subPackages/order/doorDetail order.png --size 320x568 --ios`
 *
 * The page opens with its sample, or with the query that is given: "subPackages/match/space?id=7".
 * `--phone 13900139000` signs in a new user, `--signed-out` nobody. `--size` may be given several
 * times.
 */
import { writeFile } from 'node:fs/promises'
import { parseArgs } from 'node:util'
import { chromium as browsers, type Page } from '@playwright/test'
import { networkOf } from '../e2e/network.ts'
import { openSample } from '../e2e/openSample.ts'
import type { Stop } from '../e2e/samples.ts'
import { startSandbox } from '../sandbox/server.ts'
import { demoUser, register } from '../sandbox/world/account/accounts.ts'
import { male } from '../src/api/model.ts'
import { parseAddress } from '../src/host/address.ts'
import { chromium } from './chromium.ts'
import { freshBuild } from './freshBuild.ts'
import { firstRunDone, signedIn, storeFirst } from './signedIn.ts'

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: {
    ios: { type: 'boolean' },
    'signed-out': { type: 'boolean' },
    phone: { type: 'string', default: demoUser.phone },
    size: { type: 'string', multiple: true, default: ['375x812'] },
  },
})
const [link = 'pages/coach/index', file = 'look.png'] = positionals
const address = link.replace(/^\/?/, '/')
const target = parseAddress(address)
if (!target) throw new Error(`There is no page ${address}`)
const { route } = target.config
const stop = address.includes('?') ? ([route, target.query] as Stop) : route

/** Some pages go on without asking the backend. What never stands still is taken as it is. */
async function standingPicture(page: Page) {
  let picture = await page.screenshot({ animations: 'disabled' })
  for (let again = 0; again < 10; again++) {
    await page.waitForTimeout(300)
    const before = picture
    picture = await page.screenshot({ animations: 'disabled' })
    if (picture.equals(before)) break
  }
  return picture
}

const sandbox = await startSandbox({ app: freshBuild() })
const browser = await browsers.launch({ executablePath: chromium() })

for (const size of values.size) {
  const [width, height] = size.split('x').map(Number)
  const page = await browser.newPage({
    viewport: { width, height },
    deviceScaleFactor: 2,
    hasTouch: true,
    locale: 'zh-CN',
    reducedMotion: 'reduce',
  })
  page.on('console', (message) => {
    if (['error', 'warning'].includes(message.type())) console.log(message.text())
  })
  page.on('pageerror', (error) => console.log(error.stack))
  await page.addInitScript(
    (platform) =>
      localStorage.setItem('device', JSON.stringify({ platform, permissionAnswer: 'allow' })),
    values.ios ? 'ios' : 'android',
  )
  // The loader for TypeScript wraps named functions in this, also those that are sent to the page.
  await page.addInitScript('self.__name = (named) => named')
  await page.addInitScript(() =>
    addEventListener('DOMContentLoaded', () => document.getElementById('splash')?.remove()),
  )

  const network = networkOf(page)
  if (values['signed-out']) {
    await storeFirst(page, firstRunDone)
    await page.goto(`${sandbox.url}/#${address}`)
  } else {
    const { account } = register(values.phone)
    // Links open nothing before the first questions are answered.
    account.sex ??= male
    await storeFirst(page, await signedIn(sandbox.url, values.phone))
    await page.goto(sandbox.url)
    await network.settle()
    await openSample(page, stop, account)
  }
  await network.settle()

  const path = values.size.length > 1 ? file.replace(/(\.\w+)?$/, `-${size}$1`) : file
  await writeFile(path, await standingPicture(page))
  console.log(`Saved ${path}`)
  await page.close()
}
await browser.close()
await sandbox.close()
