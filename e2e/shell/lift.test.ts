import type { Page, Route as Call } from '@playwright/test'
import type { Route } from '../../src/app.config.ts'
import { flawsInSight } from '../flaws.ts'
import { soon } from '../network.ts'
import { openSample } from '../openSample.ts'
import { expect, test } from '../phone.ts'

const pages: Route[] = [
  'subPackages/order/order',
  'subPackages/energyStore/orderDetail',
  'pages/webView/webview',
]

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
