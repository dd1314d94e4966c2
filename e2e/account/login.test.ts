import type { Page } from '@playwright/test'
import { sendValidate, token, userInfoByAuth } from '../../src/api/account.ts'
import { lastCode } from '../../sandbox/control/account/smsCodes.ts'
import { loseReply } from '../network.ts'
import { control, expect, test, type Phone } from '../phone.ts'

/** The number of a SIM card that has no account yet. */
const newNumber = '13911112222'

const nextCard = (phone: Phone) => phone.swipe(320, 40)
const cardBefore = (phone: Phone) => phone.swipe(40, 320)

const carrierPage = (page: Page) => page.getByRole('dialog', { name: '一键登录' })
const codeBoxes = (page: Page) => page.getByLabel('验证码', { exact: true })

test('a new user on Android agrees first, then the third card leads to the login', async ({
  page,
  phone,
}) => {
  await phone.open()
  const consent = page.getByRole('dialog', { name: '个人隐私保护提示' })
  await expect(consent).toBeVisible()
  await page.touchscreen.tap(180, 60)
  await expect(consent).toBeVisible()

  await consent.getByText('《隐私政策》').first().click()
  await expect(page.getByRole('heading', { name: '隐私政策' })).toBeVisible()
  await page.getByRole('button', { name: '返回' }).click()
  await expect(consent).toBeVisible()
  expect(await phone.stored('oneOpen')).toBeNull()
  await consent.getByRole('button', { name: '同意并继续' }).click()
  await expect(consent).toBeHidden()
  expect(await phone.stored('oneOpen')).toBe(true)

  const start = page.getByRole('button', { name: '开启Sorvek健康之旅' })
  await nextCard(phone)
  await expect(page.locator('.dots i').nth(1)).toHaveClass('current')
  await expect(start).toBeHidden()
  await nextCard(phone)
  await expect(start).toBeVisible()
  await cardBefore(phone)
  await expect(start).toBeHidden()
  await nextCard(phone)
  await start.click()
  await expect(carrierPage(page)).toContainText('138****8000')
})

test('who refuses leaves the app, and is asked again', async ({ page, phone }) => {
  await phone.open()
  await page.getByRole('button', { name: '不同意并退出' }).click()
  expect(await phone.stored('clickAgree')).toBe(false)
  await page.getByRole('button', { name: 'Sorvek' }).click()
  await expect(page.getByRole('dialog', { name: '个人隐私保护提示' })).toBeVisible()
})

test('an iPhone shows the cards without a question', async ({ page, phone }) => {
  await phone.device({ platform: 'ios' })
  await phone.open()
  await expect.poll(() => phone.stored('oneOpen')).toBe(true)
  await nextCard(phone)
  await expect(page.locator('.dots i').nth(1)).toHaveClass('current')
  await expect(page.getByText('个人隐私保护提示')).toHaveCount(0)
})

test('without the carrier a code by SMS leads in', async ({ page, phone }) => {
  let sent = 0
  page.on('request', (request) => (sent += Number(request.url().includes('send-validate'))))
  await phone.device({ carrier: '600010' })
  await phone.store({ oneOpen: true })
  await phone.open()

  const number = page.getByPlaceholder('请输入手机号')
  const next = page.getByRole('button', { name: '下一步' })
  await number.fill('1380013800')
  await next.click()
  await expect(number).toBeVisible()
  await number.fill('138001380000')
  await next.click()
  await expect(page.getByText('手机号码不正确')).toBeVisible()
  await number.fill('+86 138 0013 8000')
  await next.click()
  await expect(page.getByText('138****8000')).toBeVisible()
  await page.getByRole('button', { name: /重发验证码/ }).click()
  await expect.poll(() => lastCode('13800138000')).toBeTruthy()
  expect(sent).toBe(1)

  const code = lastCode('13800138000')!
  await codeBoxes(page).fill(code === '111111' ? '222222' : '111111')
  await expect(page.getByText('验证码错误')).toBeVisible()
  await expect(codeBoxes(page)).toHaveValue('')

  await page.evaluate(() => (window.device.carrier = '600000'))
  await page.getByRole('button', { name: '关闭' }).click()
  await expect(carrierPage(page)).toBeVisible()
  await carrierPage(page).getByRole('button', { name: '换号' }).click()
  await expect(number).toHaveValue('')
  await number.fill('13800138000')
  await Promise.all([page.waitForResponse(/send-validate/), next.click()])
  // The one that was sent a moment ago still counts.
  expect(lastCode('13800138000')).toBe(code)

  // A code that has expired starts all over.
  control.advance(6 * 60_000)
  await codeBoxes(page).fill(lastCode('13800138000')!)
  await expect(carrierPage(page)).toBeVisible()
  await carrierPage(page).getByRole('button', { name: '换号' }).click()
  await number.fill('13800138000')
  const expired = lastCode('13800138000')
  await next.click()
  await expect.poll(() => lastCode('13800138000')).not.toBe(expired)
  await codeBoxes(page).fill(lastCode('13800138000')!)
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  expect(await phone.stored('hiddenNewGuidance')).toBe(true)
})

test('a mistyped number is corrected while its code is still on the way', async ({
  page,
  phone,
}) => {
  control.next(sendValidate, { wait: 3000 })
  await phone.device({ carrier: '600010' })
  await phone.store({ oneOpen: true })
  await phone.open()
  const number = page.getByPlaceholder('请输入手机号')
  await number.fill('13800138009')
  await page.getByRole('button', { name: '下一步' }).click()
  await expect(codeBoxes(page)).toBeVisible()
  await phone.back()
  await expect(number).toHaveValue('13800138009')
  await number.fill('13800138000')
  await page.getByRole('button', { name: '下一步' }).click()
  await expect.poll(() => lastCode('13800138000')).toBeTruthy()
  // Pasted as some show it.
  await codeBoxes(page).focus()
  await page.keyboard.insertText(lastCode('13800138000')!.replace(/^.../, '$& '))
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})

test('an SMS that is faster than the reply to its request signs in', async ({ page, phone }) => {
  await page.clock.install()
  await phone.device({ carrier: '600010' })
  await phone.store({ oneOpen: true })
  await phone.open()
  await page.getByPlaceholder('请输入手机号').fill('13800138000')
  await page.route(`**${sendValidate.path}`, async (route) => {
    const response = await route.fetch()
    await codeBoxes(page).fill(lastCode('13800138000')!)
    await expect(page.getByText('正在登录…')).toBeVisible()
    await page.clock.runFor(1000)
    await expect(page.locator('.overlay.loading')).toBeHidden({ timeout: 1000 })
    await route.fulfill({ response })
  })
  await page.getByRole('button', { name: '下一步' }).click()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})

test('a right code signs in though the first answer is lost', async ({ page, phone }) => {
  await phone.device({ carrier: '600010' })
  await phone.store({ oneOpen: true })
  await phone.open()
  await page.getByPlaceholder('请输入手机号').fill('13800138000')
  await page.getByRole('button', { name: '下一步' }).click()
  await expect.poll(() => lastCode('13800138000')).toBeTruthy()
  await loseReply(page, token)
  await codeBoxes(page).fill(lastCode('13800138000')!)
  await page.getByRole('button', { name: '网络异常，点击重试' }).click()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})

test('a profile that fails to come after a login is asked for again', async ({ page, phone }) => {
  control.next(userInfoByAuth, { status: 500, times: 2 })
  await phone.store({ oneOpen: true })
  await phone.open()
  await carrierPage(page).getByRole('button', { name: '一键登录' }).click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  // Gates read in it that the user is verified.
  await expect.poll(() => phone.stored('userInfo')).toMatchObject({ isRealName: 1 })
})

test('who asks for another number while one tap signs in isn’t signed in', async ({
  page,
  phone,
}) => {
  let answer = () => {}
  const isLate = new Promise<void>((resolve) => (answer = resolve))
  await page.route(`**${token.path}*`, (call) => isLate.then(() => call.continue()))
  await phone.device({ phoneNumber: newNumber })
  await phone.store({ oneOpen: true })
  await phone.open()
  await carrierPage(page).getByRole('button', { name: '一键登录' }).click()
  const asked = page.waitForRequest(`**${token.path}*`)
  await page.getByRole('button', { name: '同意', exact: true }).click()
  const request = await asked
  await carrierPage(page).getByRole('button', { name: '换号' }).click()
  await page.getByPlaceholder('请输入手机号').fill('13800138000')
  answer()
  await request.response()
  await page.getByRole('button', { name: '下一步' }).click()
  await expect.poll(() => lastCode('13800138000')).toBeTruthy()
  await codeBoxes(page).fill(lastCode('13800138000')!)
  // A new number would lead to the fitness profile.
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})

test("after a forced sign-out the carrier's page gives way once", async ({ page, phone }) => {
  await phone.store({ oneOpen: true, isLogin: '1' })
  await phone.open()
  await expect.poll(() => phone.stored('isLogin')).toBe('0')
  await expect(carrierPage(page)).toBeHidden()
  await page.getByRole('button', { name: '一键登录' }).click()
  await expect(carrierPage(page)).toBeVisible()
})

test('a first login leads over the fitness profile to the coach tab, a second one there at once', async ({
  page,
  phone,
}) => {
  await phone.device({ phoneNumber: newNumber })
  await phone.store({ oneOpen: true })
  await phone.open()
  const logIn = async () => {
    await carrierPage(page).getByRole('button', { name: '一键登录' }).click()
    await page.getByRole('button', { name: '同意', exact: true }).click()
  }
  await logIn()
  await expect.poll(phone.stack).toEqual(['subPackages/order/orderPersonInfo'])
  expect(await phone.stored('invitCode')).toBe('1')

  await page.getByLabel('身高').fill('175')
  await page.getByLabel('体重').fill('70.5')
  for (const answer of ['男', '增肌', /零基础/, '无', /久坐/, '严厉督促型']) {
    await page.getByRole('radio', { name: answer, exact: true }).click()
  }
  await page.getByRole('button', { name: '开启Sorvek之旅' }).click()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  expect(await phone.stored('invitCode')).toBeNull()

  await page.evaluate(() => {
    for (const key of Object.keys(localStorage))
      if (key.startsWith('app:') && key !== 'app:oneOpen') localStorage.removeItem(key)
  })
  await phone.reload()
  await logIn()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  expect(await phone.stored('hiddenNewGuidance')).toBe(true)
})

test("the system's back closes the carrier's terms, then its question", async ({ page, phone }) => {
  await phone.store({ oneOpen: true, clickAgree: true })
  await phone.open()
  const question = carrierPage(page).getByRole('alertdialog')
  const terms = page.getByRole('heading', { name: '中国移动认证服务条款' })
  await carrierPage(page).locator('.login').click()
  await question.getByText('中国移动认证服务条款').click()
  await expect(terms).toBeVisible()
  await phone.back()
  await expect(terms).toBeHidden()
  await expect(question).toBeVisible()
  await phone.back()
  await expect(question).toBeHidden()
  await carrierPage(page).getByRole('checkbox').click()
})

test("on an iPhone a swipe leads back from the carrier's page to the one below", async ({
  page,
  phone,
}) => {
  await phone.device({ platform: 'ios' })
  await phone.signIn()
  await phone.open('/subPackages/login/other')
  await expect(carrierPage(page)).toBeVisible()
  await phone.swipe(5, 300)
  await expect(carrierPage(page)).toBeHidden()
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
})
