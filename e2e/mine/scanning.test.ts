import type { Page } from '@playwright/test'
import { toDataURL } from 'qrcode'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { isFollowing } from '../../sandbox/world/community/follows.ts'
import { male } from '../../src/api/model.ts'
import { expect, tap, test } from '../phone.ts'

const tab = 'pages/mine/mine'
const scanner = (page: Page) => page.getByRole('main', { name: '扫一扫' })

async function scan(page: Page, text: string) {
  await page.getByRole('button', { name: '扫一扫' }).click()
  await expect(scanner(page)).toBeVisible()
  await page.evaluate((code) => (window.device.codeInSight = code), text)
  await expect(scanner(page)).toBeHidden()
}

async function scanPicture(page: Page, buffer: Buffer) {
  await page.getByRole('button', { name: '扫一扫' }).click()
  const dialog = page.waitForEvent('filechooser')
  await tap(scanner(page), '相册')
  await (await dialog).setFiles({ name: 'screen.png', mimeType: 'image/png', buffer })
}

test.beforeEach(({ phone }) =>
  phone.device({ permissions: { camera: 'allowed', album: 'allowed' }, permissionAnswer: 'allow' }),
)

test("a screenshot of one user's code makes another follow them", async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/userInfo')
  await tap(view, '我的二维码')
  await expect(view.getByRole('img', { name: '二维码' })).toBeVisible()
  const screenshot = await page.screenshot()

  const { account: other } = register('13900001111')
  other.sex = male
  await phone.signIn(other.phone)
  await page.goto('about:blank')
  await phone.open(`/${tab}`)
  await expect(view.getByText('用户1111')).toBeVisible()
  await scanPicture(page, await page.screenshot())
  await expect(page.getByText('扫码失败')).toBeVisible()

  await scanPicture(page, screenshot)
  await tap(view.getByRole('dialog').filter({ hasText: '确认要关注该用户吗？' }), '确认')
  await expect(view.getByRole('heading', { name: '苏小满', level: 2 })).toBeVisible()
  expect(isFollowing(other.id, demoUser.id)).toBe(true)

  // Asked again, the one call would end the follow.
  await phone.back()
  await scanPicture(page, screenshot)
  await expect(view.getByRole('button', { name: '已关注' })).toBeVisible()
})

test("a coach's code binds, the own opens the homepage, and others are told off", async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(`/${tab}`)
  for (const [text, told] of [
    ['qen:0:1871000000000004099', '本系统暂不支持该码'],
    ['qen:1:404', '该用户不存在'],
  ]) {
    await scan(page, text)
    await expect(page.getByText(told)).toBeVisible()
  }
  await scan(page, `qen:1:${demoUser.id}`)
  await expect(view).toHaveAttribute('data-route', 'subPackages/mine/userInfo')
  await phone.back()

  await scan(page, `qen:3:${coachNamed('苏棠').id}`)
  await expect(view.getByText('是否要成为 苏棠 的学员')).toBeVisible()
  await tap(view, '确认')
  await expect(page.getByText('操作成功')).toBeVisible()
  await tap(view, '我的教练')
  await expect(view.getByRole('group').first()).toHaveText('苏棠')
})

test('a real camera reads a code, and is off afterwards', async ({
  page,
  context,
  phone,
  view,
}) => {
  await context.grantPermissions(['camera'])
  await page.addInitScript(
    (src) => {
      navigator.mediaDevices.getUserMedia = async () => {
        const code = Object.assign(new Image(), { src })
        await code.decode()
        const canvas = Object.assign(document.createElement('canvas'), { width: 720, height: 1280 })
        const stream = canvas.captureStream()
        setInterval(() => canvas.getContext('2d')!.drawImage(code, 160, 400, 400, 400), 100)
        Object.assign(window, { lens: stream.getTracks()[0] })
        return stream
      }
    },
    await toDataURL(`qen:3:${coachNamed('苏棠').id}`, { scale: 12 }),
  )
  await phone.signIn()
  await page.goto(`/?phone=real#/${tab}`)
  await tap(view, '扫一扫')
  await expect(view.getByText('是否要成为 苏棠 的学员')).toBeVisible()
  await expect.poll(() => page.evaluate('lens.readyState')).toBe('ended')
})

test('the sheet explains only a camera that is still off, and back gives up', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open(`/${tab}`)
  const sheet = view.getByRole('dialog', { name: '开启相机权限' })
  await expect(view.getByText('苏小满')).toBeVisible()
  await page.evaluate(() => (window.device.permissions = { camera: 'allowed' }))
  await tap(view, '扫一扫')
  await expect(sheet).toHaveText('开启权限')
  await phone.back()

  await page.evaluate(() => (window.device.permissions = {}))
  await tap(view, '扫一扫')
  await expect(sheet).toContainText('访问您的相机以扫描二维码')
  await tap(sheet, '开启权限')
  await expect(scanner(page)).toBeVisible()
  await phone.back()
  await expect(page.getByText('扫码失败')).toBeVisible()
})

test('in the frame a seeded coach shows their code', async ({ page, phone }) => {
  await phone.signIn()
  await page.setViewportSize({ width: 1440, height: 900 })
  await page.goto('/device.html')
  const screen = page.frameLocator('iframe')
  await screen.getByRole('button', { name: '我的', exact: true }).click()
  await screen.getByRole('button', { name: '扫一扫' }).click()
  await page.getByRole('combobox', { name: '教练出示二维码' }).selectOption('苏棠')
  await page.getByRole('button', { name: '教练出示二维码' }).click()
  await expect(screen.getByText('是否要成为 苏棠 的学员')).toBeVisible()
})
