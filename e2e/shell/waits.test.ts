import { emergencyContactList } from '../../src/api/common.ts'
import { personalDatau } from '../../src/api/mine.ts'
import { updateTrainSex } from '../../src/api/mineSettings.ts'
import { toPay } from '../../src/api/pay.ts'
import { openSample } from '../openSample.ts'
import { signInNewcomer } from '../orders/newcomer.ts'
import { control, expect, tap, test } from '../phone.ts'

/** Asked for, and never answered. */
const stalled = () => new Promise<void>(() => undefined)

test('the splash screen waits for no picture that does not come', async ({ page, phone }) => {
  await page.route('**/static/login_box.png', stalled)
  await phone.store({ oneOpen: true })
  await phone.openWithSplash()
  await expect.poll(phone.stack).toEqual(['subPackages/login/other'])
  await expect(page.locator('#splash')).toHaveCount(0)
})

/** Nobody answers, so what they are about needn't exist. */
const waitingPages = [
  '/subPackages/community/myPartner',
  '/subPackages/coupon/quan',
  '/subPackages/course/courseDetail?id=1',
  '/subPackages/energyStore/order',
  '/subPackages/mine/info/fsList',
  '/subPackages/mine/siderBar/myPrize',
  '/subPackages/mine/siderBar/msgDetail?id=1',
  '/subPackages/order/doorDetail?orderNumber=1',
  '/subPackages/train/courseDetail?id=1',
]

test('a page on its way says so once, and shows no lone spinner', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/about/introduce')
  await page.route('**/qen-*/**', stalled)
  for (const link of waitingPages)
    await test.step(link, async () => {
      await phone.follow(link)
      await expect(view).toHaveAttribute('data-route', link.slice(1).split('?')[0])
      await expect(view.getByRole('status')).toHaveCount(1)
      await expect(view.locator('.van-loading')).toHaveCount(0)
    })
})

test('no spinner turns above the outline of what is on its way', async ({ page, phone, view }) => {
  await page.clock.install()
  await signInNewcomer(phone)
  await phone.open('/subPackages/mine/setup/contacts/contacts')
  await view.getByLabel('手机号码').fill('13700137009')
  await view.getByLabel('真实姓名').fill('李雷')
  await view.getByRole('checkbox').click()
  await page.route(`**${emergencyContactList.path}*`, stalled)
  await tap(view, '保存')
  await tap(view, '确定')
  await expect(view.getByRole('status', { name: '加载中' })).toBeVisible()
  await expect(view.getByRole('dialog')).toBeHidden()
  await page.clock.runFor(1000)
  await expect(page.locator('.overlay.loading')).toBeHidden({ timeout: 1000 })
})

test('while the map service is silent, the coaches of the known city are there', async ({
  page,
  phone,
  view,
}) => {
  let answers = false
  let goOn = () => undefined as void
  await page.route('**/v3/geocode/regeo*', async (call) => {
    if (!answers) await new Promise<void>((resolve) => (goOn = resolve))
    await call.fallback()
  })
  await phone.signIn()
  await phone.store({ cityObj: { cityCode: '330106', city: '杭州市' } })
  await phone.open()
  await expect(view.getByText('杭州市')).toBeVisible()
  await expect(view.getByRole('button', { name: '去下单' }).first()).toBeVisible()

  answers = true
  goOn()
  await expect(view.getByText('上海市')).toBeVisible()
})

test('a download that stalls ends with a word, and can be tried again', async ({
  page,
  phone,
  view,
}) => {
  await page.clock.install()
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/about/introduce')
  await openSample(page, 'subPackages/mine/siderBar/invoiceDetail')
  const invoice = '**/files/world/invoices/*'
  await page.route(invoice, stalled)
  const save = view.getByRole('button', { name: '保存发票' })
  await save.click()
  await expect(save).toHaveAttribute('aria-busy', 'true')
  // When it is given up depends on how fast the line is heard beside it.
  const notice = page.getByText('保存失败，请稍后重试')
  await expect(async () => {
    await page.clock.runFor(1000)
    await expect(notice).toBeVisible({ timeout: 1 })
  }).toPass({ intervals: [0] })

  await page.unroute(invoice)
  await save.click()
  await expect(page.getByText('已保存到相册')).toBeVisible()
})

test('paying from the list shows that the sum is asked for', async ({ phone, view }) => {
  const give = await signInNewcomer(phone)
  give('上门增肌力量', 'unpaid')
  control.next(toPay, { wait: 2500 })
  await phone.open('/subPackages/order/order')
  await tap(view, '付款')
  await expect(view.getByRole('button', { name: '付款' })).toHaveAttribute('aria-busy', 'true')
  await expect(view).toHaveAttribute('data-route', 'subPackages/pay/pay')
})

test('a sheet shows that what was confirmed is being saved', async ({ page, phone, view }) => {
  await signInNewcomer(phone)
  await phone.open('/subPackages/mine/setup/index')
  await tap(view, '训练动作性别')
  const sheet = view.getByRole('dialog')
  control.next(updateTrainSex, { wait: 1500 })
  await tap(sheet, '确认')
  await expect(sheet.locator('[aria-busy=true]')).toHaveText('确认')
  await expect(sheet).toBeHidden()

  await phone.follow('/subPackages/sport/cityRun')
  await tap(view, 'GO')
  await sheet.getByLabel('身高').fill('175')
  await sheet.getByLabel('体重').fill('70')
  control.next(personalDatau, { wait: 1500 })
  await tap(sheet, '确定')
  await expect(page.locator('.overlay.loading')).toBeVisible()
  await expect(view).not.toHaveAttribute('data-route', 'subPackages/sport/cityRun')
})
