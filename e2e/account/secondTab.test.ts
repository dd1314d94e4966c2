import { devices, type Page } from '@playwright/test'
import * as lessons from '../../sandbox/control/orders/lessons.ts'
import { userOnline } from '../../src/api/userBars.ts'
import { firstRunDone, signedIn, storeFirst } from '../../tools/signedIn.ts'
import { stack } from '../pageStack.ts'
import { expect, tap, test } from '../phone.ts'

const login = 'subPackages/login/other'
const viewOf = (tab: Page) => tab.locator('.page:not([aria-hidden])')

test('a form that stood open in another tab leaves nothing behind at the sign-out', async ({
  page,
  phone,
  view,
  context,
}) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/wallet/refund/index')
  await view.getByLabel('真实姓名').fill('陈雨桐')
  const second = await context.newPage()
  await second.goto('/#/subPackages/mine/setup/index')
  await tap(viewOf(second), '退出登录')
  for (const tab of [second, page]) await expect.poll(() => stack(tab)).toEqual([login])
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('陈雨桐')
})

test.describe('in a phone’s browser', () => {
  test.use({ userAgent: devices['Pixel 7'].userAgent })

  test('a tab that records a lesson follows a sign-out unasked', async ({
    page,
    phone,
    context,
  }) => {
    lessons.start()
    await phone.device({ permissions: { microphone: 'allowed' }, permissionAnswer: 'allow' })
    await phone.signIn()
    await phone.store({ isVideo: true })
    const questions: string[] = []
    context.on('dialog', async (question) => {
      questions.push(question.type())
      await question.dismiss()
    })
    await page.goto('/?phone=simulated')
    await expect(page.getByRole('img', { name: '正在使用麦克风' })).toBeVisible()
    // A browser asks only whoever has touched the page.
    await page.mouse.click(5, 300)
    const second = await context.newPage()
    await second.goto('/?phone=simulated#/subPackages/mine/setup/index')
    await tap(viewOf(second), '退出登录')
    for (const tab of [second, page]) await expect.poll(() => stack(tab)).toEqual([login])
    expect(questions).toEqual([])
  })
})

test('who is thrown out by another phone reads that in each tab', async ({
  page,
  phone,
  context,
  secondPhone,
}) => {
  await phone.signIn()
  await phone.open()
  const tabs = [page, await context.newPage()]
  await tabs[1].goto('/')
  // Both are known to the chats by now.
  for (const tab of tabs) {
    await expect.poll(() => tab.evaluate(() => localStorage.getItem('app:chatOwner'))).toBeTruthy()
    await expect.poll(() => stack(tab)).toEqual(['pages/coach/index'])
  }
  await (await secondPhone('13800138000')).goto('/')
  const notices = tabs.map((tab) => tab.getByRole('dialog', { name: '账号已在其他设备登录' }))
  for (const notice of notices) await expect(notice).toBeVisible({ timeout: 15_000 })
  await expect.poll(() => phone.stored('token')).toBeNull()
  for (const notice of notices) await expect(notice).toBeVisible()
  for (const notice of notices) await tap(notice, '我知道了')
  for (const tab of tabs) await expect.poll(() => stack(tab)).toEqual([login])
})

test('a tab behind another follows its sign-in, and loads anew once it is looked at', async ({
  page,
  phone,
  context,
  sandbox,
}) => {
  await phone.store(firstRunDone)
  await phone.open()
  await expect.poll(phone.stack).toEqual([login])
  const turn = (hidden: boolean) =>
    page.evaluate((isHidden) => {
      sessionStorage.behind = isHidden ? 'yes' : ''
      document.dispatchEvent(new Event('visibilitychange'))
    }, hidden)
  const follow = () =>
    Object.defineProperty(document, 'hidden', { get: () => Boolean(sessionStorage.behind) })
  await page.addInitScript(follow)
  await page.evaluate(follow)
  await turn(true)
  let comes = 0
  page.on('request', (call) => void (comes += Number(call.url().endsWith(userOnline.path))))

  const second = await context.newPage()
  await storeFirst(second, await signedIn(sandbox.url))
  await second.goto('/')
  await expect.poll(phone.stack).toEqual(['pages/coach/index'])
  await page.waitForTimeout(500)
  expect(comes).toBe(0)
  await turn(false)
  await expect.poll(() => comes).toBe(1)
  await expect(viewOf(page).getByRole('button').first()).toBeVisible()
})
