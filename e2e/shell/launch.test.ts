import type { StoredValues } from '../../src/host/storage.ts'
import { expect, test } from '../phone.ts'

const starts: [string, StoredValues, string][] = [
  ['a first start leads to the guide', {}, 'subPackages/login/guide'],
  ['a later start leads to the login', { oneOpen: true }, 'subPackages/login/other'],
]

for (const [name, stored, route] of starts) {
  test(name, async ({ page, phone }) => {
    await phone.store(stored)
    await phone.openWithSplash()
    await expect.poll(phone.stack).toEqual([route])
    await expect(page.locator('#splash')).toHaveCount(0)
  })
}

test('a signed-in start stands on the coach tab', async ({ page, phone }) => {
  await phone.signIn()
  const splash = page.locator('#splash').waitFor()
  await phone.openWithSplash()
  await splash
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  await expect(page.locator('#splash')).toHaveCount(0)
})

test('a link opens its page, and its query stays out of the address', async ({ page, phone }) => {
  await phone.signIn()
  await phone.store({ schemeOpenApp: true })
  await phone.open('/subPackages/order/doorDetail?name=张&x=100%')
  const opened = ['pages/coach/index', 'subPackages/order/doorDetail']
  await expect.poll(phone.stack).toEqual(opened)
  expect(page.url()).not.toContain('name')

  await phone.follow('/subPackages/order/order')
  await expect.poll(phone.stack).toEqual([...opened, 'subPackages/order/order'])
})

test('a link opens its page above the first one, however late the code of both', async ({
  page,
  phone,
}) => {
  await page.clock.install()
  await phone.signIn()
  const missing = new Set(['coach', 'doorDetail'])
  const asked = new Set<string>()
  for (const name of missing) {
    await page.route(`**/assets/${name}-*.js`, (route) => {
      asked.add(name)
      return missing.has(name) ? route.abort() : route.fallback()
    })
  }
  await page.goto('/#/subPackages/order/doorDetail')
  await expect(page.getByText('页面加载失败')).toBeVisible()
  missing.delete('coach')
  await page.clock.runFor(3000)
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])

  await expect.poll(() => asked.has('doorDetail')).toBe(true)
  await page.clock.runFor(15_000)
  missing.delete('doorDetail')
  await page.clock.runFor(3000)
  await expect.poll(phone.stack).toEqual(['pages/coach/index', 'subPackages/order/doorDetail'])
})

test("the browser's back closes pages, then leaves the app", async ({ page, phone }) => {
  await phone.signIn()
  await page.goto('about:blank')
  await phone.open('/subPackages/order/doorDetail')
  await expect.poll(phone.stack).toHaveLength(2)
  await page.getByRole('heading', { name: '上门订单' }).click()
  await page.goBack()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  // `goBack` names the entry that it wants, and so would undo the app's own way down.
  await page.waitForFunction(() => !history.state)
  await page.goBack()
  await expect(page).toHaveURL('about:blank')
})
