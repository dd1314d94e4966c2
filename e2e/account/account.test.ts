import type { Locator, Page } from '@playwright/test'
import { passwordEdit, sendValidate } from '../../src/api/account.ts'
import { logOut } from '../../src/api/common.ts'
import { settleUp } from '../../sandbox/control/account/leaving.ts'
import { lastCode } from '../../sandbox/control/account/smsCodes.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { control, expect, tap, test } from '../phone.ts'

const settingsPage = '/subPackages/mine/setup/index'
const accountPage = '/subPackages/mine/setup/account/index'
const loginPage = ['subPackages/login/other']

const type = (view: Locator, digits = '') => view.getByLabel(/验证码|密码/).fill(digits)

async function enter(view: Locator, digits: string | undefined, button: string) {
  await type(view, digits)
  await tap(view, button)
}

const storage = (page: Page) =>
  page.evaluate(() =>
    Object.fromEntries(
      Object.entries(localStorage)
        .filter(([key]) => key.startsWith('app:'))
        .map(([key, value]) => [key.slice(4), JSON.parse(value)]),
    ),
  )

for (const platform of ['android', 'ios'] as const) {
  test(`on ${platform}, signing out leaves just what the next login needs`, async ({
    page,
    phone,
    view,
  }) => {
    await phone.device({ platform })
    await phone.signIn()
    await phone.store({ versionName: '3.9.0' })
    await phone.open(settingsPage)
    control.next(logOut, { refuse: '系统繁忙' })
    await tap(view, '退出登录')
    await expect(page.getByText('系统繁忙')).toBeVisible()
    expect(await phone.stored('rongCloudToken')).toBeTruthy()

    await tap(view, '退出登录')
    await expect.poll(phone.stack).toEqual(loginPage)
    // Nothing that was under way takes more with it.
    await page.waitForTimeout(700)
    expect(await storage(page)).toEqual({
      imgUrl: '/files/sorvek/',
      imgUrlAPP: '/files/sorvek-miniapp/',
      versionName: '3.9.0',
      oneOpen: true,
      androidOneAgreeDealBol: true,
      isLogin: '',
      ...(platform === 'android' && { clickAgree: true }),
    })
  })
}

test('a refused sign-out on the account page costs the chat, not the login', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(accountPage)
  control.next(logOut, { refuse: '系统繁忙' })
  await tap(view, '退出登录')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  expect(await phone.stored('rongCloudToken')).toBeNull()
  expect(await phone.stored('token')).toBeTruthy()
  await tap(view, '退出登录')
  await expect.poll(phone.stack).toEqual(loginPage)
})

test('who signs out on a slow line is not warned of another phone', async ({
  page,
  phone,
  view,
}) => {
  let cutChat = () => {}
  let chatIsBack = () => {}
  await page.routeWebSocket(/im\/messages/, (socket) => {
    const service = socket.connectToServer()
    service.onMessage((frame) => {
      socket.send(frame)
      chatIsBack()
    })
    cutChat = () => void socket.close()
  })
  await page.route(`**${logOut.path}`, async (route) => {
    const response = await route.fetch()
    cutChat()
    await new Promise<void>((resolve) => (chatIsBack = resolve))
    await page.waitForTimeout(200)
    await route.fulfill({ response })
  })
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/index')
  await tap(view, '退出登录')
  await expect.poll(phone.stack).toEqual(loginPage)
  await expect(page.getByText('账号已在其他设备登录')).toBeHidden()
})

test('the settings invite friends by a link, and keep who demonstrates', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(`${settingsPage}?invite=1`)
  await tap(view, '朋友圈')
  await expect
    .poll(() => page.evaluate(() => JSON.stringify(window.device.log)))
    .toMatch(/WXSceneTimeline.*invite-friends|invite-friends.*WXSceneTimeline/)

  await tap(view, '训练动作性别 男')
  const wheel = view.getByRole('dialog', { name: '训练动作性别' })
  await wheel.getByText('女').click()
  await tap(wheel, '确认')
  await expect(view.getByRole('button', { name: '训练动作性别 女' })).toBeVisible()
})

test('a deleted account is signed out, and its number may begin anew', async ({
  page,
  phone,
  view,
}) => {
  const { account } = register(demoUser.phone)
  await phone.signIn()
  await phone.open(accountPage)
  await tap(view, '注销账号')
  await expect(view.getByText('不可恢复')).toBeVisible()
  await tap(view, '继续注销')
  await expect.poll(lastCode).toBeTruthy()
  await enter(view, '12345', '提交')
  await expect(page.getByText('请输入验证码或验证码不正确')).toBeVisible()
  await enter(view, lastCode(), '提交')
  await expect(page.getByText('还有未完成的订单，暂时无法注销')).toBeVisible()
  settleUp()
  await tap(view, '提交')
  await expect.poll(phone.stack).toEqual(loginPage)
  expect(await phone.stored('token')).toBeNull()
  expect(register(demoUser.phone).account.id).not.toBe(account.id)
})

test('the account moves to a new number once both were proved', async ({ page, phone, view }) => {
  register('13911112222')
  await phone.signIn()
  await phone.open(accountPage)
  await tap(view, '手机号 138****8000')
  await tap(view, '更换手机号')
  await tap(view, '获取验证码')
  await expect(page.getByText('验证码已发送', { exact: true })).toBeVisible()
  const oldCode = lastCode()
  await view.getByPlaceholder('请输入短信验证码').fill('000000')
  await expect(page.getByText('验证码错误')).toBeVisible()
  await view.getByPlaceholder('请输入短信验证码').fill(` ${oldCode}`)
  await expect(view.getByText('身份验证通过')).toBeVisible()

  const number = view.getByPlaceholder('请输入手机号')
  await number.fill('13911112222')
  await tap(view, '获取验证码')
  await expect(page.getByText('该手机号已绑定其他账号')).toBeVisible()
  expect(lastCode()).toBe(oldCode)

  await number.fill('1391111333')
  await tap(view, '提交')
  await expect(view.getByText('请输入有效手机号码！')).toBeVisible()
  await expect(view.getByText('请输入短信验证码')).toBeVisible()
  await number.fill('13911113333')
  await tap(view, '获取验证码')
  await expect.poll(lastCode).not.toBe(oldCode)
  await view.getByPlaceholder('请输入短信验证码').fill(lastCode()!)
  await tap(view, '提交')
  await expect(view.getByText('139****3333')).toBeVisible()
  expect(await phone.stored('userInfo')).toMatchObject({ phone: '13911113333' })
})

test('a withdraw password is set, changed, and replaced when forgotten', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(accountPage)
  await tap(view, '提现密码')
  await tap(view, '设置提现密码')
  await enter(view, '11111', '确认')
  await expect(page.getByText('请输入6位数的密码')).toBeVisible()
  await enter(view, '111111', '确认')
  await enter(view, '111112', '完成')
  await expect(page.getByText('两次输入密码不一致，请重新输入')).toBeVisible()
  await enter(view, '111111', '确认')
  await enter(view, '111111', '完成')
  await expect(view.getByRole('heading', { name: '账号与安全' })).toBeVisible()
  await expect.poll(() => phone.stored('userInfo')).toMatchObject({ issetWithdrawPassword: 1 })

  await tap(view, '提现密码')
  await tap(view, '修改提现密码')
  await enter(view, '222222', '确认')
  await expect(page.getByText('提现密码错误')).toBeVisible()
  await enter(view, '111111', '确认')
  const asksForNew = expect(view.getByText('设置6位数字提现密码'))
  await asksForNew.toBeVisible()
  await expect(view.getByText('请为账号 138****8000')).toBeVisible()
  await enter(view, '222222', '确认')
  await expect(view.getByText('请为账号')).toBeHidden()
  await type(view, '222222')
  // A change that never arrives is no wrong password.
  await page.route(`**${passwordEdit.path}`, (call) => call.abort(), { times: 1 })
  const said = page.getByText(/提现密码错误|网络异常，请稍后重试/)
  await expect(said).toBeHidden()
  await tap(view, '完成')
  await said.waitFor()
  expect(await said.textContent()).toContain('网络异常')
  await enter(view, '222222', '确认')
  await enter(view, '222222', '完成')
  await expect(page.getByText('修改成功')).toBeVisible()

  await tap(view, '忘记提现密码')
  await expect.poll(lastCode).toBeTruthy()
  await enter(view, lastCode(), '下一步')
  await asksForNew.toBeVisible()
  await enter(view, '333333', '确认')
  await enter(view, '333333', '完成')
  await tap(view, '修改提现密码')
  await enter(view, '333333', '确认')
  await asksForNew.toBeVisible()
})

test('minors mode shows no switch before it is known how it stands', async ({
  page,
  phone,
  view,
}) => {
  const modeSwitch = view.getByRole('switch', { name: '未成年人模式' })
  const { account: user } = register(demoUser.phone)
  Object.assign(user, { isAdolescentModel: 1 })
  await phone.signIn()
  // All that the login itself has told.
  await phone.store({ userInfo: { user_id: user.id } })
  await page.route('**/userInfoByAuth', (call) => call.abort())
  await phone.open()
  for (const name of ['我的', '设置', '未成年人模式']) await tap(view, name)
  await expect(view.getByText('加载失败')).toBeVisible()
  await expect(modeSwitch).toBeHidden()
  await page.unroute('**/userInfoByAuth')
  // The app also asks again by itself, and may be faster.
  const retry = view.getByRole('button', { name: '点击重试' })
  await expect(async () => {
    if (await retry.isVisible()) await retry.click({ timeout: 500 })
    await expect(modeSwitch).toBeChecked({ timeout: 2000 })
  }).toPass()
})

test('minors mode takes a password, and a forgotten one an SMS code', async ({
  page,
  phone,
  view,
}) => {
  const modeSwitch = view.getByRole('switch', { name: '未成年人模式' })
  await phone.signIn()
  await phone.open(settingsPage)
  await tap(view, '未成年人模式 未开启')
  await modeSwitch.click()
  await enter(view, '1234', '下一步')
  await expect(page.getByText('请阅读并同意《未成年人用户协议》')).toBeVisible()
  await view.getByRole('checkbox').click()
  await tap(view, '下一步')
  await enter(view, '1234', '完成')
  await expect(modeSwitch).toBeChecked()

  await modeSwitch.click()
  await tap(view, '返回')
  await expect(modeSwitch).toBeChecked()

  await modeSwitch.click()
  await enter(view, '4321', '下一步')
  await expect(page.getByText('密码错误，请重新输入')).toBeVisible()
  await tap(view, '忘记密码？')
  control.next(sendValidate, { refuse: '短信服务繁忙' })
  await tap(view, '获取验证码')
  await tap(view, '重新获取')
  await expect.poll(lastCode).toBeTruthy()
  await enter(view, lastCode(), '下一步')
  await expect(view.getByText('需要密码验证')).toBeVisible()
  await enter(view, '5678', '下一步')
  await enter(view, '5678', '完成')
  await expect(modeSwitch).not.toBeChecked()

  await modeSwitch.click()
  await enter(view, '1234', '下一步')
  await expect(page.getByText('密码错误，请重新输入')).toBeVisible()
  await enter(view, '5678', '下一步')
  await expect(modeSwitch).toBeChecked()
  await tap(view, '返回')
  await expect(view.getByRole('button', { name: '未成年人模式 已开启' })).toBeVisible()

  await tap(view, '返回')
  // The coach tab, open all the while, is closed now; so is the way to the community.
  const block = page.getByRole('dialog').filter({ hasText: '青少年模式下，该内容不可访问' })
  await tap(block, '我知道了')
  await expect(view).toHaveAttribute('data-route', 'pages/index/index')
  await expect(block).toBeHidden()
  await tap(view, '社区')
  await tap(block, '我知道了')
  await expect(view).toHaveAttribute('data-route', 'pages/index/index')
})
