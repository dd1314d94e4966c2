import { coachSwiperList } from '../../src/api/booking.ts'
import { accountByPhone, register } from '../../sandbox/world/account/accounts.ts'
import { female } from '../../src/api/model.ts'
import { control, expect, tap, test } from '../phone.ts'

const number = '13900139001'
const advert = 'subPackages/login/adv'

test.beforeEach(async ({ phone }) => {
  register(number).account.sex = female
  await phone.signIn(number)
})

test('without an advert the app goes on', async ({ page, phone }) => {
  control.next(coachSwiperList, { wait: 1500, status: 500, times: 9 })
  const asked = page.waitForResponse(/type=4/)
  await phone.open(`/${advert}`)
  await asked
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})

test('the splash screen goes when the advert is there, which ends by itself, or leads on without it', async ({
  page,
  phone,
  view,
}) => {
  const splash = page.locator('#splash')
  async function start() {
    await page.goto('about:blank')
    await page.goto(`/#/${advert}`)
    await expect.poll(async () => (await page.clock.runFor(20), phone.stack())).toContain(advert)
  }
  async function leadsOn(ms: number) {
    await page.clock.runFor(ms)
    await expect
      .poll(async () => (await page.clock.runFor(20), phone.stack()))
      .toEqual(['pages/coach/index'])
  }
  await phone.device({ permissionAnswer: 'allow' })
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 1000)

  await start()
  await expect(view.getByRole('img', { name: '广告' })).toBeVisible()
  await expect(splash).toHaveClass('leaving')
  await leadsOn(5000)

  await page.route('**/adverts/*', () => new Promise<void>(() => undefined))
  await start()
  await page.clock.runFor(1000)
  await expect(splash).toBeVisible()
  await leadsOn(1000)
})

test("a friend's code opens the coaches, a wrong one can be corrected", async ({
  page,
  phone,
  view,
}) => {
  await phone.open('/subPackages/login/invit')
  const code = view.getByLabel('邀请码')
  await tap(view, '提交')
  await expect(page.locator('.toast')).toHaveText('请输入邀请码')
  await code.fill('SU2025')
  await page.waitForTimeout(1000)
  await tap(view, '提交')
  await expect(page.locator('.toast')).toContainText('邀请码不存在')
  await code.fill('su2026')
  await page.waitForTimeout(1000)
  await tap(view, '提交')
  await expect.poll(phone.stack).toEqual(['subPackages/order/orderPersonInfo'])
  expect(await phone.stored('invitCode')).toBe('1')
  expect(accountByPhone(number)!.sorvekUserRight).toBe(true)
})

test('the first questions are saved, also without a goal', async ({ phone, view }) => {
  await phone.store({ invitCode: '1' })
  await phone.open('/subPackages/login/age?scale=1')
  const withoutScale = view.getByRole('button', { name: '没有体脂秤，去约教练' })
  await expect(withoutScale).toBeInViewport({ ratio: 1 })
  await view.locator('.van-overlay').click({ position: { x: 10, y: 100 } })
  await view.getByRole('radio', { name: '男' }).click()
  await tap(view, '进入Sorvek')
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  expect(await phone.stored('invitCode')).toBeNull()
  expect(accountByPhone(number)!.sex).toBe(1)
})

test('the older login page signs in by the carrier', async ({ page, phone }) => {
  await phone.open('/subPackages/login/login')
  const before = await phone.stored('token')
  const carrierPage = page.getByRole('dialog', { name: '一键登录' })
  await carrierPage.getByRole('button', { name: '一键登录' }).click()
  await carrierPage.getByRole('button', { name: '同意', exact: true }).click()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  expect(await phone.stored('token')).not.toBe(before)
})

test('without the carrier it leads to the other login page', async ({ phone, view }) => {
  await phone.device({ carrier: '600010' })
  await phone.open('/subPackages/login/login')
  await expect(view).toContainText('当前网络无法使用一键登录')
  await tap(view, '确定')
  await expect.poll(phone.stack).toContain('subPackages/login/other')
})
