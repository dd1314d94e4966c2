import type { Page } from '@playwright/test'
import { systemTime } from '../../src/api/common.ts'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { sendCode } from '../../sandbox/world/account/smsCodes.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { signedIn } from '../../tools/signedIn.ts'
import { expect, tap, test } from '../phone.ts'

// A small laptop, on which the controls have room for one column only.
test.use({ viewport: { width: 1180, height: 720 } })

const storeInPhone = (page: Page, stored: object) =>
  page.evaluate((values) => {
    for (const [key, value] of Object.entries(values))
      localStorage.setItem(`app:${key}`, JSON.stringify(value))
  }, stored)

test('the frame follows the page in sight, and its hands act for whoever is signed in', async ({
  page,
  sandbox,
}) => {
  const number = '13900000001'
  const panel = (name: string) => page.getByRole('region', { name })
  const pick = (name: string) => tap(page.getByRole('navigation', { name: '业务' }), name)
  // The area is picked before the phone has started, and stays.
  let start = () => undefined as void
  const picked = new Promise<void>((resolve) => (start = resolve))
  await page.route('/', (route) => picked.then(() => route.continue()), { times: 1 })
  await page.goto('/device.html', { waitUntil: 'commit' })
  await pick('订单')
  start()
  await expect(page.locator('nav .at-hand').first()).toBeVisible()
  await tap(panel('订单'), '上门')
  await expect(panel('订单').getByRole('status')).toContainText('请先在手机上登录')
  const phone = (await page.getByTitle('Sorvek').boundingBox())!
  expect((await panel('订单').boundingBox())!.x).toBeGreaterThan(phone.x + phone.width)

  // Facilities that no page has loaded yet.
  await pick('我的')
  await panel('我的').getByRole('button', { name: '出示二维码', exact: true }).click()
  expect(await page.frames()[1].evaluate(() => window.device.codeInSight)).toBe('任意文字')
  await pick('健康')
  await tap(panel('健康'), '站上秤')
  await expect(panel('健康').getByRole('status')).toContainText('还没有用过蓝牙')

  const stored = await signedIn(sandbox.url, number)
  await storeInPhone(page, { ...stored, userInfo: Object.assign(userWith(number), { sex: 1 }) })
  await page.reload()
  await expect(panel('订单')).toContainText('当前页面')
  await tap(panel('订单'), '场馆')
  await expect(panel('订单').getByRole('status')).toContainText(/订单 \d+/)
  await tap(panel('订单'), '下课')
  await expect.poll(() => ordersOf(userWith(number).id)).toMatchObject([{ stage: 'finished' }])
  await tap(panel('订单'), '下课')
  await expect(panel('订单').getByRole('status')).toContainText(/最近一单：.+ 已完成/)

  await panel('手机')
    .getByRole('textbox', { name: '打开链接' })
    .fill('sorvek://subPackages/mine/setup/index')
  await tap(panel('手机'), '打开链接')
  await expect(panel('账号')).toContainText('当前页面')
  await expect(panel('订单')).toBeHidden()
  sendCode('13900000002')
  await tap(panel('账号'), '查看最新短信验证码')
  await expect(panel('账号').getByRole('status')).toContainText(/13900000002 收到 \d{6}/)

  // The phone's clock goes along, so the app finds it right.
  const app = page.frameLocator('iframe').locator('body')
  await panel('世界').getByRole('button', { name: '一天', exact: true }).click()
  await expect(panel('世界').getByRole('status')).toBeVisible()
  const told = page.waitForResponse(`**${systemTime.path}`)
  await page.reload()
  await told
  const ahead = () => app.evaluate(() => Date.now())
  await expect.poll(ahead).toBeGreaterThan(Date.now() + 23 * 3600_000)
  await expect(app.getByText('您的手机时间与北京时间不符')).toBeHidden()

  // A page that no menu leads to opens on what this user has, and on nobody else's.
  await pick('奖励')
  await tap(panel('奖励'), '填写地址兑奖')
  await expect(panel('奖励').getByRole('status')).toContainText('还没有中过实物奖品')
  await panel('奖励').getByRole('button', { name: '实物', exact: true }).click()
  await expect(panel('奖励').getByRole('status')).toContainText('送出奖品')
  await tap(panel('奖励'), '填写地址兑奖')
  await expect(page.frameLocator('iframe').getByText('立即兑奖').first()).toBeVisible()
})

test.describe('with a mouse', () => {
  test.use({ hasTouch: false })

  test('another system starts the app anew, and a swipe back crosses a web page', async ({
    page,
    sandbox,
  }) => {
    await page.addInitScript(() => {
      localStorage.device ??= JSON.stringify({ permissionAnswer: 'allow' })
    })
    await page.goto('/device.html')
    await storeInPhone(page, await signedIn(sandbox.url))
    await page.reload()
    const app = page.frameLocator('iframe').locator('.page:not([aria-hidden])')
    await expect(app).toHaveAttribute('data-route', 'pages/coach/index')
    const ios = page.getByRole('button', { name: 'iOS', exact: true })
    const start = page.waitForEvent('framenavigated')
    await ios.click()
    await start
    await expect(ios).toHaveAttribute('aria-pressed', 'true')
    await app.waitFor({ timeout: 30_000 })
    await expect(app).toHaveAttribute('data-route', 'pages/coach/index')
    await expect(page.frameLocator('iframe').locator('#splash')).toBeHidden()

    await page.frames()[1].evaluate(() => {
      location.hash = '/subPackages/serve/service'
      window.device.log.push({ what: 'livePush', detail: { to: 'rtmp://a' }, at: 0 })
    })
    await expect(app.frameLocator('iframe').getByRole('link', { name: '拨打' })).toBeVisible()
    await expect(page.getByText('推流 {"to":"rtmp://a"}')).toBeVisible()
    const { x, y } = (await page.getByTitle('Sorvek').boundingBox())!
    await page.mouse.move(x + 5, y + 300)
    await page.mouse.down()
    await page.mouse.move(x + 250, y + 300, { steps: 5 })
    await page.mouse.up()
    await expect(app).toHaveAttribute('data-route', 'pages/coach/index')
  })
})
