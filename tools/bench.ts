/**
 * Measures the built app in a real browser with a processor slowed down four times: what loads
 * before the first page, how soon it stands, how soon a tapped page stands, and what a hundred
 * opened and closed pages leave in memory.
 */
import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'
import { chromium as browsers, type Page } from '@playwright/test'
import { startSandbox } from '../sandbox/server.ts'
import { demoUser, register, signIn } from '../sandbox/world/account/accounts.ts'
import { chromium } from './chromium.ts'
import { storeFirst } from './signedIn.ts'

const folder = process.env.DIST ?? 'dist'
const sandbox = await startSandbox({ app: folder, sketches: true })
const browser = await browsers.launch({
  executablePath: chromium(),
  args: ['--js-flags=--expose-gc', '--enable-precise-memory-info'],
})
const page = await browser.newPage({
  viewport: { width: 375, height: 812 },
  reducedMotion: 'reduce',
})
const devtools = await page.context().newCDPSession(page)
await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })

const loaded: { url: string; bytes: number }[] = []
page.on('response', async (response) => {
  if (!/\.(js|css)$/.test(new URL(response.url()).pathname)) return
  const body = await response.body().catch(() => Buffer.alloc(0))
  loaded.push({ url: response.url(), bytes: gzipSync(body).length })
})

const { account } = register(demoUser.phone)
const stored = { oneOpen: true, hiddenNewGuidance: true, token: signIn(account), userInfo: account }
await storeFirst(page, stored)

const kilobytes = (bytes: number) => `${(bytes / 1024).toFixed(0)} KB`
const standing = (route: string) =>
  page.locator(`.page[data-route="${route}"]:not([inert])`).waitFor({ state: 'attached' })

const start = performance.now()
await page.goto(sandbox.url, { waitUntil: 'commit' })
await standing('pages/coach/index')
const firstPage = performance.now() - start
// What the document itself names is there before any page's own code.
const entry = readFileSync(`${folder}/index.html`, 'utf8')
const shell = loaded.filter(({ url }) => entry.includes(new URL(url).pathname))
console.log(`loaded until the first page stands   ${kilobytes(sum(loaded))}`)
console.log(`  of it before the page's own code   ${kilobytes(sum(shell))}`)
console.log(`first page after                     ${firstPage.toFixed(0)} ms`)

await page.waitForTimeout(3000)
await open(page)
const times: number[] = []
for (let visit = 0; visit < 10; visit++) times.push(await open(page))
console.log(`a pushed page stands after           ${times.sort((a, b) => a - b)[5].toFixed(0)} ms`)

// The browser compiles what runs often; that is done by then.
for (let visit = 0; visit < 100; visit++) await open(page)
const before = await memory()
for (let visit = 0; visit < 100; visit++) await open(page)
const grown = (await memory()) - before
console.log(`memory after 100 pages               ${grown > 0 ? '+' : ''}${kilobytes(grown)}`)

await browser.close()
await sandbox.close()

function sum(files: { bytes: number }[]) {
  return files.reduce((total, { bytes }) => total + bytes, 0)
}

/** Opens a page by a link and closes it. Answers the ms until it could be painted. */
async function open(page: Page) {
  const time = await page.evaluate(async () => {
    const opened = performance.now()
    const frames = document.querySelectorAll('.page').length
    window.device.openLink('sorvek://subPackages/order/orderPersonInfo')
    while (document.querySelectorAll('.page').length === frames) {
      await new Promise((resolve) => setTimeout(resolve))
    }
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
    // A link waits 10 ms before it is followed.
    return performance.now() - opened - 10
  })
  await page.evaluate(() => window.device.back())
  await page.waitForFunction(() => document.querySelectorAll('.page').length === 1)
  return time
}

async function memory() {
  await devtools.send('HeapProfiler.collectGarbage')
  await page.waitForTimeout(300)
  await devtools.send('HeapProfiler.collectGarbage')
  const { usedSize } = (await devtools.send('Runtime.getHeapUsage')) as { usedSize: number }
  return usedSize
}
