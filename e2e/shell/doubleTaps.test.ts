import type { Page } from '@playwright/test'
import { defaultAd, remove } from '../../src/api/address.ts'
import { emergencyContactSave } from '../../src/api/common.ts'
import { doubleTap } from '../finger.ts'
import { expect, tap, test } from '../phone.ts'

test.use({ contextOptions: { reducedMotion: 'no-preference' } })
test.beforeEach(({ phone }) => phone.signIn())

function callsOf(page: Page, { path }: { path: string }) {
  const calls: string[] = []
  page.on('request', (request) => request.url().includes(path) && calls.push(request.url()))
  return calls
}

/** Long enough for whatever the second tap would set off. */
const aftermath = (page: Page) => page.waitForTimeout(800)

const addresses = '/subPackages/mine/setup/address/address'

test('the row that moves up is not deleted too', async ({ page, phone, view }) => {
  const removals = callsOf(page, remove)
  await phone.open(addresses)
  await tap(view, '管理')
  await doubleTap(view.getByText('删除').first())
  await aftermath(page)
  expect(removals).toHaveLength(1)

  await view.getByText('删除').tap()
  await expect(view).toContainText('暂无地址')
})

test('a question is answered once', async ({ page, phone, view }) => {
  const saves = callsOf(page, emergencyContactSave)
  await phone.open('/subPackages/mine/setup/contacts/contacts')
  await view.getByLabel('手机号码').fill('13912345678')
  await view.getByLabel('真实姓名').fill('苏大满')
  await view.getByRole('checkbox').click()
  await tap(view, '保存')
  await doubleTap(view.getByRole('button', { name: '确定' }))
  await aftermath(page)
  expect(saves).toHaveLength(1)
  await expect(view.getByRole('listitem')).toHaveCount(1)
})

for (const apart of [150, 250]) {
  test(`the page that slides in takes no tap after ${apart} ms`, async ({ page, phone, view }) => {
    await phone.open(addresses)
    // With its code at hand the page comes at once.
    await tap(view, '添加地址')
    await expect(view.getByLabel('门牌号')).toBeVisible()
    await tap(view, '返回')
    await doubleTap(view.getByRole('button', { name: '添加地址' }), { apart })
    await aftermath(page)
    await expect(view.getByLabel('门牌号')).toBeVisible()
    await expect(view.getByText('请输入上门地址')).toBeHidden()
  })
}

test('a sheet is not closed by the tap that opened it', async ({ page, phone, view }) => {
  await phone.open()
  const book = view.getByText('去下单').first()
  const sheet = view.getByRole('dialog', { name: '预约课程' })
  await book.click()
  await expect(sheet).toBeVisible()
  await view.locator('.van-overlay').click({ position: { x: 180, y: 60 } })
  await expect(sheet).toBeHidden()
  await doubleTap(book, { apart: 250 })
  await aftermath(page)
  await expect(sheet).toBeVisible()
})

test('what stays under the finger and sends nothing takes both taps', async ({ phone, view }) => {
  await phone.open(addresses)
  const manage = view.getByRole('button', { name: /^(管理|完成)$/ })
  await doubleTap(manage)
  await expect(manage).toHaveText('管理')
  await manage.click()
  await expect(manage).toHaveText('完成')
})

test('a quick reply does not free the button for the second tap, nor does a busy phone', async ({
  page,
  phone,
  view,
}) => {
  const changes = callsOf(page, defaultAd)
  await page.clock.install()
  await phone.open(addresses)
  await tap(view, '管理')
  await page.evaluate(() => {
    function beBusy() {
      for (const end = Date.now() + 500; Date.now() < end;);
    }
    addEventListener('click', beBusy, { once: true })
  })
  await doubleTap(view.getByRole('radio').first(), { apart: 250 })
  await aftermath(page)
  expect(changes).toHaveLength(1)
})
