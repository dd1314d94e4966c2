import type { Page } from '@playwright/test'
import type { Device } from '../../src/host/device.ts'
import { expect, tap, test } from '../phone.ts'

const searchPage = '/subPackages/login/searchDevice'

const set = (page: Page, values: Partial<Device>) =>
  page.evaluate((wanted) => void Object.assign(window.device, wanted), values)

test.beforeEach(async ({ page, phone }) => {
  await page.clock.install()
  await phone.signIn()
})

test('the search waits for Bluetooth, and its connection outlives the page a while', async ({
  page,
  phone,
  view,
}) => {
  await phone.device({ bluetooth: 'off' })
  await phone.open(searchPage)
  await expect(view.getByText('正在搜索附近的设备～')).toBeVisible()
  await page.clock.runFor(3000)
  await expect(page.getByRole('dialog')).toBeHidden()
  expect(await page.evaluate(() => window.device.log.map(({ what }) => what))).not.toContain(
    'bluetoothWrite',
  )

  await set(page, { bluetooth: 'on' })
  await page.clock.runFor(3000)
  await tap(view, '返回')
  await expect.poll(phone.stack).not.toContain(searchPage.slice(1))
  await page.evaluate(() => window.device.stepOnScale!(65.4))
  await page.clock.runFor(6000)
  expect(await phone.stored('db_list_data')).toMatchObject([{ weight: '65.40', ResL: 569 }])

  await set(page, { scale: 'off' })
  await expect(page.getByText('设备连接已断开')).toBeVisible()

  // But not for ever.
  await page.clock.fastForward(300_000)
  await set(page, { scale: 'connectable' })
  await page.clock.runFor(3000)
  await page.evaluate(() => window.device.stepOnScale!(66))
  await page.clock.runFor(6000)
  expect(await phone.stored('db_list_data')).toHaveLength(1)
})

test('Bluetooth that won’t open is asked for until it does', async ({ page, phone }) => {
  await phone.device({ bluetooth: 'denied' })
  await phone.open(searchPage)
  const dialog = page.getByRole('dialog').filter({ hasText: '开启蓝牙失败' })
  await tap(dialog, '确定')
  await page.clock.runFor(1000)
  await expect(dialog).toBeVisible()
  await set(page, { bluetooth: 'on' })
  await expect(dialog).toBeHidden()
})

test('the assessment lists only its own device, and says how connecting went', async ({
  page,
  phone,
  view,
}) => {
  await phone.device({ bluetooth: 'off', connecting: 'timesOut' })
  await phone.open('/subPackages/mine/body')
  await expect(view.getByRole('radio', { checked: true })).toContainText('BMI')
  await view.getByRole('radio', { name: '体脂率' }).click()
  await expect(view.getByRole('radio', { checked: true })).toContainText('偏低')

  await tap(view, '连接体脂秤')
  await expect(page.getByText('查看手机蓝牙是否打开')).toBeVisible()
  await set(page, { bluetooth: 'on' })
  await tap(view, '连接体脂秤')
  const devices = page.getByRole('dialog').locator('button', { hasText: /./ })
  await expect(devices).toHaveText(['HUAWEI P80 PRO'])

  await devices.click()
  await page.clock.runFor(5000)
  await expect(page.getByText('蓝牙连接超时')).toBeVisible()
  for (const [connecting, told] of [
    ['fails', '10003'],
    ['succeeds', '连接成功'],
  ] as const) {
    await set(page, { connecting })
    await page.clock.runFor(1000)
    await devices.click()
    await expect(page.getByText(told)).toBeVisible()
  }
})

test('without a scale, one way leads to the coaches and the other back', async ({
  phone,
  view,
}) => {
  await phone.open(searchPage)
  await expect(view.getByText('正在搜索附近的设备～')).toBeVisible()
  await phone.follow('/subPackages/login/error')
  await tap(view, '重试')
  await expect(view.getByText('正在搜索附近的设备～')).toBeVisible()
  await phone.follow('/subPackages/login/error')
  await tap(view, '暂不绑定')
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})

test.describe('in the frame', () => {
  test.use({ viewport: { width: 1440, height: 900 } })

  test('a weighing shows beside the phone', async ({ page }) => {
    const panel = (name: string) => page.getByRole('region', { name })
    await page.goto('/device.html')
    await expect(panel('订单')).toContainText('当前页面')
    await panel('手机').getByRole('textbox', { name: '打开链接' }).fill(`sorvek:/${searchPage}`)
    await tap(panel('手机'), '打开链接')
    await tap(panel('健康'), 'C0 广播')

    for (const [kg, list] of [
      ['65.4', '已保存的读数'],
      ['80', '待上传'],
    ]) {
      await panel('健康').getByRole('textbox', { name: '站上秤' }).fill(kg)
      await tap(panel('健康'), '站上秤')
      await page.clock.runFor(6000)
      await expect(page.getByRole('list', { name: list }).getByRole('listitem')).toContainText(kg)
    }
    await expect(page.getByRole('list', { name: '最近一次称重' })).toContainText('体重 80.00')
  })
})
