import type { Page, Route as Call } from '@playwright/test'
import type { Route } from '../../src/app.config.ts'
import { flawsInSight } from '../flaws.ts'
import { test as lineTest } from '../line.ts'
import { soon } from '../network.ts'
import { openSample } from '../openSample.ts'
import { expect, test } from '../phone.ts'

const pages: Route[] = [
  'subPackages/order/order',
  'subPackages/energyStore/orderDetail',
  'pages/webView/webview',
  'subPackages/live/playback/playback',
]

const bare = '/subPackages/mine/setup/about/introduce'
const orders = '/subPackages/order/order'
/** Its code comes when it is first opened. */
const unknown = 'subPackages/mine/wallet/index'

/** What the phone holds already. */
const ownCode = ['document', 'script', 'stylesheet', 'font']

const lostPictures = (page: Page) =>
  page.evaluate(() =>
    [...document.images]
      .filter(({ src, complete, naturalWidth }) => src && complete && !naturalWidth)
      .map(({ src }) => src),
  )

test('all that was missed in a lift comes by itself, though the phone said that it was online', async ({
  page,
  phone,
}) => {
  const swallow = (call: Call) => {
    const request = call.request()
    const isHeld = ownCode.includes(request.resourceType()) && !request.frame().parentFrame()
    return isHeld ? call.fallback() : call.abort()
  }
  await page.route('**', swallow)
  await phone.signIn()
  await phone.open()
  await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible()
  for (const route of pages) await openSample(page, route)
  expect(await lostPictures(page)).not.toEqual([])

  await page.unroute('**', swallow)
  for (const route of [...pages.toReversed(), 'pages/coach/index']) {
    await expect.poll(async () => (await phone.stack()).at(-1)).toBe(route)
    const amiss = async () => [...(await flawsInSight(page)), ...(await lostPictures(page))]
    await expect.poll(amiss, { ...soon, message: route }).toEqual([])
    await phone.back()
  }
})

test('a page that had no answer comes by itself, time after time, whoever was to blame', async ({
  page,
  phone,
}) => {
  test.slow()
  await phone.signIn()
  await phone.open(bare)
  const headers = { 'X-Mishap': 'planned' }
  const fates: ((call: Call) => Promise<void>)[] = [
    (call) => call.fulfill({ status: 502, headers }),
    (call) => call.abort(),
    (call) => call.abort(),
    (call) => call.fulfill({ status: 500, headers }),
  ]
  for (const meet of fates) {
    await page.route('**', (call) =>
      ownCode.includes(call.request().resourceType()) ? call.fallback() : meet(call),
    )
    await phone.follow(orders)
    await expect(page.getByText('内容没有加载出来')).toBeVisible()
    await page.unrouteAll()
    await expect(page.getByText('上门减脂塑形').first()).toBeVisible({ timeout: 15_000 })
    expect(await flawsInSight(page)).toEqual([])
    await phone.back()
  }
})

for (const moment of ['in the middle of its start', 'later'])
  lineTest(
    `a page comes by itself that was opened on a line gone silent ${moment}, though pictures and code wait in its way`,
    async ({ page, phone, line }) => {
      lineTest.slow()
      await phone.signIn()
      await phone.open(bare)
      // Its code is on the phone from then on.
      await phone.follow(orders)
      await expect(page.getByText('上门减脂塑形').first()).toBeVisible()
      const portrait = await page.locator('img[src*=".png"]').first().getAttribute('src')
      await phone.back()
      if (moment === 'later') await page.waitForLoadState('networkidle')

      line.hush()
      await page.evaluate((src) => {
        for (let place = 0; place < 8; place++)
          document.body.append(Object.assign(new Image(), { src: `${src}?${place}` }))
      }, portrait)
      await phone.follow(`/${unknown}`)
      await expect(page.locator('.stalled')).toBeVisible()
      await phone.follow(orders)
      await expect(page.getByText('内容没有加载出来')).toBeVisible({ timeout: 20_000 })
      line.speak()
      await expect(page.getByText('上门减脂塑形').first()).toBeVisible({ timeout: 20_000 })
      await phone.follow(`/${unknown}`)
      await expect.poll(async () => (await phone.stack()).at(-1)).toBe(unknown)
    },
  )
