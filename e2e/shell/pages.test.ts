import { expect, test } from '../phone.ts'

test('a page stands where it was left, whatever the way back', async ({ phone, view }) => {
  await phone.device({ platform: 'ios' })
  await phone.signIn()
  await phone.open()
  const scroller = view.locator('.page-scroller')
  await expect(view.getByText('去下单').nth(8)).toBeAttached()
  await scroller.evaluate((element) => element.scrollTo(0, 700))

  const openSettings = async () => {
    await phone.follow('/subPackages/mine/setup/index')
    await expect.poll(phone.stack).toHaveLength(2)
  }
  const expectCoaches = async () => {
    await expect.poll(phone.stack).toEqual(['pages/coach/index'])
    expect(await scroller.evaluate((element) => element.scrollTop)).toBe(700)
  }
  await openSettings()
  await view.getByRole('button', { name: '返回' }).click()
  await expectCoaches()

  // From the left edge, first not far enough.
  await openSettings()
  for (const [end, pages] of [
    [100, 2],
    [250, 1],
  ]) {
    await phone.swipe(5, end)
    await expect.poll(phone.stack).toHaveLength(pages)
  }
  await expectCoaches()
})

test('a link typed after a tap closes nothing', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/index')
  await expect.poll(phone.stack).toHaveLength(2)
  await view.getByText('设置', { exact: true }).click()
  await page.evaluate(() => (location.hash = '#/subPackages/mine/setup/about/index'))
  await expect
    .poll(phone.stack)
    .toEqual([
      'pages/coach/index',
      'subPackages/mine/setup/index',
      'subPackages/mine/setup/about/index',
    ])
})

test.describe('on a tall screen', () => {
  test.use({ viewport: { width: 375, height: 2400 } })

  test('a list goes on until it fills the page', async ({ phone, view }) => {
    await phone.signIn()
    await phone.open('/subPackages/mine/setup/blacklist/blacklist')
    await expect(view.getByRole('listitem')).toHaveCount(25)
  })
})

test("the system's back closes a sheet on a tab page, not the app", async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open()
  await view.getByText('去下单').first().click()
  const sheet = view.getByRole('dialog', { name: '预约课程' })
  await expect(sheet).toBeVisible()
  await phone.back()
  await expect(sheet).toBeHidden()
  await page.getByRole('button', { name: '全部筛选' }).click()
})
