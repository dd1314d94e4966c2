import { drag } from '../finger.ts'
import { expect, tap, test } from '../phone.ts'

test.beforeEach(async ({ page, phone }) => {
  await phone.signIn()
  await page.clock.install()
})

test('the early run page counts down, keeps its time and ends at the sample record', async ({
  page,
  phone,
  view,
}) => {
  await phone.open('/subPackages/sport/sportsHomepage?type=2')
  await expect(view.getByRole('heading', { name: '徒步' })).toBeVisible()
  await page.clock.pauseAt(Date.now() + 20_000)
  await tap(view, 'GO')
  for (const shown of ['3', '2', '1', 'GO']) {
    await expect(view.getByRole('status')).toHaveText(shown)
    await page.clock.runFor(1000)
  }
  await page.clock.runFor(7000)
  await expect(view.getByRole('timer')).toHaveText('00:07')

  await page.clock.resume()
  await tap(view, '展开')
  // More than half of the way, which is enough for a slow finger too.
  await drag(view.getByText('向右滑动暂停').locator('img'), { x: 230 })
  await expect(view.getByRole('button', { name: '结束' })).toBeInViewport({ ratio: 1 })
  const stopped = await view.getByRole('timer').innerText()
  expect(stopped >= '00:07').toBe(true)
  await page.clock.runFor(5000)
  await expect(view.getByRole('timer')).toHaveText(stopped)

  await tap(view, '结束')
  await tap(view, '确认')
  await expect.poll(phone.stack).toContain('subPackages/sport/shareVue')
})

test('the location test accepts fixes of 50 m, and stops with its page', async ({
  page,
  phone,
  view,
}) => {
  const count = (label: string) => view.getByRole('listitem').filter({ hasText: label })
  await phone.device({ accuracy: 51 })
  await phone.open('/subPackages/sport/demo')
  await expect(count('定位点')).toHaveText(/^[1-9]/)
  await expect(count('有效点')).toHaveText(/^0/)
  await page.evaluate(() => (window.device.accuracy = 50))
  await page.clock.runFor(2000)
  await expect(count('有效点')).toHaveText(/^[1-9]/)

  await tap(view, '返回')
  await expect
    .poll(() =>
      page.evaluate(() => [window.device.locationListeners, window.device.locationNotice]),
    )
    .toEqual([0, null])
})
