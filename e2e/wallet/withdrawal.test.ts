import { userInfoByAuth } from '../../src/api/account.ts'
import { male } from '../../src/api/model.ts'
import { authToken, bindAccount, withdraw } from '../../src/api/wallet.ts'
import { credit } from '../../sandbox/control/wallet/ledgers.ts'
import { payOn } from '../../sandbox/control/wallet/staff.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { lastCodeOf } from '../../sandbox/world/account/smsCodes.ts'
import { withdrawalsOf } from '../../sandbox/world/wallet/withdrawals.ts'
import { doubleTap } from '../finger.ts'
import { hold } from '../network.ts'
import { openSample } from '../openSample.ts'
import { control, expect, tap, test } from '../phone.ts'

const wallet = '/subPackages/mine/wallet'

test('the balance is paid out to a bound account, and its rows add up', async ({
  page,
  phone,
  view,
}) => {
  await page.clock.install()
  await phone.signIn()
  await phone.open(`${wallet}/index`)
  const balance = view.getByLabel('余额', { exact: true })
  const amount = view.getByPlaceholder('请输入提现金额')
  const goOn = async () => {
    await page.clock.fastForward(1000)
    await view.getByRole('button', { name: '提现', exact: true }).click()
  }

  await tap(view, '隐藏余额')
  await expect(balance).toHaveText('****')
  await goOn()
  await expect(balance).toHaveText('188.50')
  await goOn()
  await tap(view, '全部提现')
  await expect(amount).toHaveValue('180')
  await goOn()
  await expect(page.getByText('请先绑定收款账户')).toBeVisible()

  let tokens = 0
  page.on('request', (request) => void (request.url().includes(authToken.path) && tokens++))
  const letGo = await hold(page, bindAccount)
  for (const answer of ['拒绝', '同意授权']) {
    await page.clock.fastForward(1000)
    await tap(view, '去绑定')
    await page.getByRole('button', { name: answer }).click()
  }
  await expect(view.getByText('正在绑定…')).toBeVisible()
  await goOn()
  await expect(page.locator('.toast')).toHaveText('正在绑定收款账户，请稍候')
  letGo()
  await expect(view.getByText('迎风奔跑')).toBeVisible()
  expect(tokens).toBe(1)

  await goOn()
  for (const button of ['确认', '完成']) {
    await view.getByLabel('密码').fill('246810')
    await page.clock.fastForward(1000)
    await tap(view, button)
  }
  await expect(view.getByText('零钱明细')).toBeVisible()
  await goOn()
  await amount.fill('30')
  await goOn()
  await view.getByLabel('密码').fill('111111')
  await tap(view, '确认')
  await expect(page.getByText('提现密码错误')).toBeVisible()
  await view.getByLabel('密码').fill('246810')
  await page.clock.fastForward(1000)
  control.next(withdraw, { wait: 200 })
  await doubleTap(view.getByRole('button', { name: '确认' }))
  await expect(view.getByRole('listitem').first()).toContainText('提现30.00元审核中支付宝')

  await phone.back()
  await expect(balance).toHaveText('158.50')
  await view.getByRole('listitem').nth(9).scrollIntoViewIfNeeded()
  await page.mouse.wheel(0, 2000)
  const figures = view.getByRole('listitem').locator('b')
  await expect(figures).toHaveCount(14)
  const sum = (await figures.allTextContents()).reduce((yuan, row) => yuan + Number(row), 0)
  expect(sum.toFixed(2)).toBe('158.50')

  payOn()
  await tap(view, '提现记录')
  await expect(view.getByRole('listitem').first()).toContainText('打款中')

  await phone.follow(`${wallet}/account`)
  await tap(view, '解绑')
  await page.getByRole('button', { name: '确认解绑' }).click()
  await expect(view.getByText('+86 138****8000')).toBeVisible()
  await expect.poll(lastCodeOf).toBeTruthy()
  await view.getByLabel('验证码').fill(lastCodeOf()!)
  await tap(view, '提交')
  await expect(view.getByText('暂无账户，快去添加吧')).toBeVisible()
  await tap(view, '去添加')
  await expect(view.getByText('去绑定')).toBeVisible()
})

test('without a proved name the balance page stays closed', async ({ page, phone, view }) => {
  register('13900001111').account.sex = male
  await phone.signIn('13900001111')
  await phone.open(`${wallet}/index`)
  await expect(view.getByLabel('余额', { exact: true })).toHaveText('0.00')
  await view.getByRole('button', { name: '提现', exact: true }).click()
  await page.getByRole('button', { name: '同意' }).click()
  await expect.poll(async () => (await phone.stack()).at(-1)).toBe('subPackages/mine/authen')
})

test('money that comes in meanwhile does not hide a withdrawal whose reply is lost', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open()
  await openSample(page, 'subPackages/mine/wallet/psw')
  const before = withdrawalsOf(demoUser.id).length
  await page.route(`**${withdraw.path}`, async (route) => {
    await route.fetch()
    credit(50)
    await route.abort()
  })
  await view.getByLabel('密码').fill('246810')
  await tap(view, '确认')
  await expect(view.getByRole('listitem').first()).toContainText('提现30.00元审核中')
  expect(withdrawalsOf(demoUser.id)).toHaveLength(before + 1)
})

test('a password that was set on another phone is asked for, not another one set', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  let isDead = true
  await page.route(`**${userInfoByAuth.path}`, (call) => (isDead ? call.abort() : call.fallback()))
  await phone.open(`${wallet}/withdrawalIndex`)
  await openSample(page, 'subPackages/mine/wallet/psw')
  await phone.back()
  const goOn = view.getByRole('button', { name: '提现', exact: true })
  await goOn.click()
  await view.getByPlaceholder('请输入提现金额').fill('30')
  isDead = false
  await goOn.click()
  await expect(view).toHaveAttribute('data-route', /wallet\/psw$/)
})

test('who goes back from a slow withdrawal and asks again is paid once, and told so', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(`${wallet}/withdrawalIndex`)
  await openSample(page, 'subPackages/mine/wallet/psw')
  const before = withdrawalsOf(demoUser.id).length
  const goOn = view.getByRole('button', { name: '提现', exact: true })
  const confirm = async () => {
    await view.getByLabel('密码').fill('246810')
    await tap(view, '确认')
  }
  control.next(withdraw, { wait: 3000 })
  await confirm()
  await phone.back()
  await goOn.click()
  await view.getByPlaceholder('请输入提现金额').fill('30')
  await goOn.click()
  await confirm()
  await expect(page.getByText('之前的提现已提交')).toBeVisible()
  await expect(view.getByRole('listitem').first()).toContainText('提现30.00元审核中')
  expect(withdrawalsOf(demoUser.id)).toHaveLength(before + 1)
})
