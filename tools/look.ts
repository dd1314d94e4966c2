/**
 * Saves a screenshot of a page of the running app, signed in as the demo user:
 * `npm run look -- /subPackages/order/order?tab=1 order.png [--ios] [--signed-out]`
 */
import { parseArgs } from 'node:util'
import { chromium as browsers } from '@playwright/test'
import { chromium } from './chromium.ts'
import { firstRunDone, signedIn, storeFirst } from './signedIn.ts'

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: {
    ios: { type: 'boolean' },
    'signed-out': { type: 'boolean' },
    phone: { type: 'string', default: '13800138000' },
    wait: { type: 'string', default: '1500' },
  },
})
const [address = '/pages/coach/index', file = 'look.png'] = positionals
const origin = `http://localhost:${process.env.PORT ?? 5173}`

const stored = values['signed-out'] ? firstRunDone : await signedIn(origin, values.phone)

const browser = await browsers.launch({ executablePath: chromium() })
const page = await browser.newPage({
  viewport: { width: 375, height: 812 },
  deviceScaleFactor: 2,
  hasTouch: true,
  locale: 'zh-CN',
  reducedMotion: 'reduce',
})
page.on('console', (message) => {
  if (['error', 'warning'].includes(message.type())) console.log(message.text())
})
page.on('pageerror', (error) => console.log(error.stack))
await storeFirst(page, stored)
await page.addInitScript(
  (platform) =>
    localStorage.setItem('device', JSON.stringify({ platform, permissionAnswer: 'allow' })),
  values.ios ? 'ios' : 'android',
)
await page.goto(`${origin}/#${address}`)
await page.waitForTimeout(Number(values.wait))
await page.screenshot({ path: file })
await browser.close()
console.log(`Saved ${file}`)
