import type { Page } from '@playwright/test'
import { buildRoute } from '../../src/host/address.ts'
import { test } from '../line.ts'
import { control, expect } from '../phone.ts'

const web = (url: string, linkType?: number) =>
  buildRoute('pages/webView/webview', { url, linkType })
const titleBar = (page: Page) => page.locator('.page').last().getByRole('heading').first()

test("a path opens on the app's own site, under its title and as high as the phone says", async ({
  page,
  phone,
}) => {
  await phone.signIn()
  await phone.store({ windowHeight: '600px' })
  await phone.open(web('/agreement/70/index.html'))
  await expect(titleBar(page)).toHaveText('商城能量及兑换规则')
  const frame = page.locator('iframe')
  await expect(frame.contentFrame().getByText('能量兑换商品不可退换货')).toBeVisible()
  expect(await frame.boundingBox()).toMatchObject({ y: 212, width: 375, height: 600 })
})

test("another site's page has no title on several lines, a way to the browser, and no user id", async ({
  page,
  context,
  phone,
  view,
}) => {
  const address = 'https://carrier.test/terms?a=1&b=%E6%9D%A1'
  await context.route('https://carrier.test/**', (route) =>
    route.fulfill({
      headers: { 'Access-Control-Allow-Origin': '*' },
      contentType: 'text/html',
      body: '<title>\nTerms\n</title><script>try { top.location = "about:blank" } catch {}</script><p>Welcome',
    }),
  )
  await phone.signIn()
  await phone.open(web(address, 1))
  await expect(page.locator('iframe').contentFrame().getByText('Welcome')).toBeVisible()
  await expect(page.locator('iframe')).toHaveAttribute('src', address)
  await expect(titleBar(page)).toHaveText('')

  const opened = context.waitForEvent('page')
  await page.getByRole('button', { name: '浏览器打开' }).click()
  expect((await opened).url()).toBe(address)

  const url = 'https://carrier.test/prize?a=1'
  await phone.follow(buildRoute('subPackages/coupon/webView', { url, statusBarHeight: 44 }))
  await expect(view.locator('iframe')).toHaveAttribute('src', url)
})

test('an address that would run code opens nothing, and what a dead network kept back comes with the line', async ({
  page,
  phone,
}) => {
  await phone.signIn()
  await phone.open(web('javascript:document.title="run"', 1))
  await expect(page.getByText('这个链接无法打开')).toBeVisible()
  await expect(page).toHaveTitle('Sorvek')

  await page.evaluate(() => void (window.device.online = false))
  await phone.follow(web('agreement/70/index.html'))
  await expect(page.getByText('网页没有加载出来')).toBeVisible()
  await page.evaluate(() => void (window.device.online = true))
  await expect(
    page.locator('iframe').contentFrame().getByText('能量兑换商品不可退换货'),
  ).toBeVisible()
})

test('a web page that alone had no answer comes by itself, also from a silent line', async ({
  page,
  phone,
  view,
  line,
}) => {
  test.slow()
  const agreement = view.locator('iframe').contentFrame().getByText('能量兑换商品不可退换货')
  const failure = view.getByText('网页没有加载出来')
  await phone.signIn()
  let lost = 0
  await page.route('**/agreement/70/**', (call) =>
    call.request().resourceType() === 'document' && !lost++ ? call.abort() : call.fallback(),
  )
  await phone.open(web('/agreement/70/index.html'))
  await expect(failure).toBeVisible()
  await expect(agreement).toBeVisible({ timeout: 20_000 })

  await phone.back()
  line.hush()
  await phone.follow(web('/agreement/70/index.html'))
  await expect(failure).toBeVisible({ timeout: 20_000 })
  line.speak()
  await expect(agreement).toBeVisible({ timeout: 20_000 })
})

test('a login that expires under a web page leads to the login on the way back', async ({
  phone,
  view,
  line,
}) => {
  await phone.signIn()
  await phone.open(web('/agreement/70/index.html'))
  await expect(view.locator('iframe')).toBeVisible()
  await line.lose()
  // Nobody is signed in at a backend that has started anew.
  control.reset()
  await line.comeBack()
  await expect.poll(() => phone.stored('token')).toBeNull()
  expect((await phone.stack()).at(-1)).toBe('pages/webView/webview')
  await phone.back()
  await expect.poll(phone.stack).toEqual(['subPackages/login/other'])
})
