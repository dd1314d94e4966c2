import type { Locator, Page } from '@playwright/test'
import { ban } from '../../sandbox/control/account/bans.ts'
import { couponNotice, throwOut } from '../../sandbox/control/messages/chat.ts'
import { coupons } from '../../sandbox/control/rewards/coupons.ts'
import { offer } from '../../sandbox/control/rewards/draw.ts'
import { newVersion } from '../../sandbox/control/shell/versions.ts'
import { lessonShowHide } from '../../src/api/booking.ts'
import { pickPhotos } from '../album.ts'
import { networkOf } from '../network.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'

interface Above {
  /** Where the user has typed; else a feedback. */
  route?: string
  /** What the user sees of it. */
  sight: (page: Page) => Locator
  open: (on: { page: Page; phone: Phone; view: Locator }) => unknown
  /** Only its own buttons close it. */
  isHeld?: boolean
}

const dialog = (text: string) => (page: Page) =>
  page.getByRole('dialog').filter({ hasText: text, visible: true })

async function addPicture({ page, view }: { page: Page; view: Locator }) {
  await tap(view, '添加图片')
  await pickPhotos(page, [1])
  await view.getByAltText('图片1').click()
}

const kinds: Record<string, Above> = {
  'a newer version': {
    sight: dialog('发现新版本'),
    open: ({ phone }) => (newVersion(), phone.comeBack()),
  },
  'a version that must be had': {
    sight: dialog('发现新版本'),
    open: ({ phone }) => (newVersion({ isForced: true }), phone.comeBack()),
    isHeld: true,
  },
  'a clock that is off': {
    sight: dialog('您的手机时间与北京时间不符'),
    open: async ({ page, phone }) => {
      await page.clock.setSystemTime(Date.now() + 11 * 60_000)
      await phone.comeBack()
    },
    isHeld: true,
  },
  'a ban': {
    sight: dialog('您的账户使用权限已被封禁'),
    open: ({ page }) => (ban(), page.clock.runFor(10_000)),
    isHeld: true,
  },
  'the account on another phone': {
    sight: dialog('账号已在其他设备登录'),
    open: () => throwOut(),
    isHeld: true,
  },
  'a new coupon': { sight: dialog('恭喜您获得优惠券'), open: () => couponNotice() },
  'a choice': {
    sight: (page) => page.getByRole('button', { name: '从相册选择' }),
    open: ({ view }) => tap(view, '添加图片'),
  },
  'the album': {
    sight: (page) => page.getByRole('main', { name: '相册' }),
    open: async ({ page, view }) => {
      await tap(view, '添加图片')
      await tap(page.locator('body'), '从相册选择')
    },
  },
  'a picture': { sight: (page) => page.locator('.van-image-preview'), open: addPicture },
  'a question': {
    route: '/subPackages/mine/setup/contacts/contacts',
    sight: dialog('号码确认'),
    open: async ({ view }) => {
      await view.getByRole('textbox', { name: '手机号码' }).fill('13900000001')
      await view.getByRole('checkbox').click()
      await tap(view, '保存')
    },
  },
  'a sheet': {
    route: '/subPackages/dd/add',
    sight: dialog('开启麦克风权限'),
    open: ({ view }) => tap(view, '语音'),
  },
  'a menu': {
    route: '/subPackages/dd/add',
    sight: (page) => page.getByRole('radiogroup'),
    open: ({ view }) => view.locator('[aria-expanded]').click(),
  },
}

for (const [name, { route, sight, open, isHeld }] of Object.entries(kinds)) {
  const does = isHeld ? 'is held by' : 'closes'
  test(`the system's back ${does} ${name}, and what was typed stays`, async ({
    page,
    phone,
    view,
  }) => {
    await page.clock.install()
    await phone.signIn()
    await phone.open(route ?? '/subPackages/mine/siderBar/addMsg')
    const field = view.getByRole('textbox').last()
    await field.fill('排行榜打不开')
    const pages = await phone.stack()

    await open({ page, phone, view })
    await expect(sight(page)).toBeVisible()
    await phone.back()
    if (isHeld) await phone.back()
    await expect(sight(page)).toBeVisible({ visible: Boolean(isHeld) })
    expect(await phone.stack()).toEqual(pages)
    await expect(field).toHaveValue('排行榜打不开')
  })
}

test("a picture doesn't stay over a page that a link opens", async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/siderBar/addMsg')
  await addPicture({ page, view })
  const picture = page.locator('.van-image-preview')
  await expect(picture).toBeVisible()
  await phone.follow('/subPackages/mine/setup/index')
  await expect(picture).toBeHidden()
  await phone.back()
  await expect(picture).toBeVisible()
  await phone.back()
  await expect(picture).toBeHidden()
  expect(await phone.stack()).toHaveLength(2)
})

test("the system's back closes the assistant's list of conversations", async ({ phone, view }) => {
  await phone.signIn()
  await phone.open('/subPackages/AI/index')
  const chat = view.frameLocator('iframe').locator('body')
  const list = chat.getByRole('dialog', { name: '历史对话' })
  await tap(chat, '历史对话')
  await expect(list).toBeVisible()
  await phone.back()
  await expect(list).toBeHidden()
  await phone.back()
  await expect.poll(phone.stack).toHaveLength(1)
})

test("the system's back closes what greets a newcomer, one after the other", async ({
  page,
  phone,
}) => {
  offer()
  coupons(2)
  await phone.signIn()
  await phone.open()
  for (const text of ['剩余次数', '未成年模式', '恭喜您获得2张优惠券']) {
    await expect(dialog(text)(page)).toBeVisible()
    await phone.back()
    await expect(dialog(text)(page)).toBeHidden()
  }
  expect(await phone.stack()).toEqual(['pages/coach/index'])
})

test('a spinner ends with the call that showed it, though another overtakes that', async ({
  page,
  phone,
  view,
}) => {
  const network = networkOf(page)
  await phone.signIn()
  await phone.open()
  const book = view.getByText('去下单')
  control.next(lessonShowHide, { wait: 2000 })
  await book.nth(0).click()
  await book.nth(1).click()
  const sheet = page.getByRole('dialog', { name: '预约课程' })
  await expect(sheet).toBeVisible()
  await network.settle()
  await expect(page.locator('.loading-card')).toBeHidden()
  await expect(sheet.getByRole('heading', { name: '沈若溪' })).toBeVisible()
})
