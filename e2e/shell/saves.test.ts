import type { Locator, Page } from '@playwright/test'
import { defaultAd, getList } from '../../src/api/address.ts'
import type { EndpointInfo } from '../../src/api/endpoint.ts'
import { personalDatau } from '../../src/api/mine.ts'
import { getPersonal } from '../../src/api/mineSettings.ts'
import { walletDetail, walletPrivacy } from '../../src/api/wallet.ts'
import type { Route } from '../../src/app.config.ts'
import { openSample } from '../openSample.ts'
import { control, expect, tap, test } from '../phone.ts'

type Endpoint = Pick<EndpointInfo, 'method' | 'path'>

/** Calls wait until the function that it answers is called. */
async function hold(page: Page, { path }: Endpoint) {
  let release = () => undefined as void
  const released = new Promise<void>((resolve) => (release = resolve))
  await page.route(`**${path}*`, async (call) => {
    await released
    await call.fallback()
  })
  return release
}

interface Save {
  at: Route
  /** Where the value stands, and the new one. */
  value: (view: Locator) => Locator
  after: string | RegExp
  set: (view: Locator, page: Page) => Promise<unknown>
  send: Endpoint
  /** What the page shows it from. */
  read?: Endpoint
  word: string
}

const saves: Record<string, Save> = {
  'a weight': {
    at: 'subPackages/mine/figure',
    value: (view) => view.getByRole('group', { name: '体重' }),
    after: /70\.0kg/,
    async set(view) {
      await tap(view, '修改体重')
      await view.getByRole('textbox').fill('70')
      await view.getByRole('textbox').press('Enter')
    },
    send: personalDatau,
    read: getPersonal,
    word: '服务繁忙',
  },
  'a hidden balance': {
    at: 'subPackages/mine/wallet/index',
    value: (view) => view.getByLabel('余额', { exact: true }),
    after: '****',
    set: (view) => tap(view, '隐藏余额'),
    send: walletPrivacy,
    read: walletDetail,
    word: '服务繁忙',
  },
  'the default address': {
    at: 'subPackages/mine/setup/address/address',
    value: (view) =>
      view.getByRole('listitem').filter({ has: view.page().getByRole('radio', { checked: true }) }),
    after: /星河中心/,
    async set(view) {
      await view.getByRole('radio').nth(1).click()
    },
    send: defaultAd,
    read: getList,
    word: '服务繁忙',
  },
  'the place of a post': {
    at: 'subPackages/community/release_img',
    value: (view) => view.locator('button', { has: view.page().locator('.truncate') }),
    after: /^(?!添加位置)/,
    async set(view, page) {
      await tap(view, '添加位置')
      await page.getByRole('button', { name: '确定' }).click()
    },
    send: { method: 'GET', path: '/qen-map/v3/geocode/regeo' },
    word: '位置添加失败',
  },
}

test.beforeEach(async ({ phone }) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/about/introduce')
})

test('what the user sets shows at once, and goes back with a word when it is refused', async ({
  page,
  phone,
  view,
}) => {
  for (const [name, { at, value, after, set, send, read, word }] of Object.entries(saves))
    await test.step(name, async () => {
      await openSample(page, at)
      if (at.endsWith('address')) await tap(view, '管理')
      const before = (await value(view).textContent())!

      const refuse = await hold(page, send)
      control.next(send, { refuse: '服务繁忙' })
      await set(view, page)
      await expect(value(view)).toHaveText(after)

      // Nor does what the page reads meanwhile bring the old one back.
      const reread = read && page.waitForResponse(`**${read.path}*`)
      await phone.comeBack()
      await (await reread)?.finished()
      await page.evaluate(() => new Promise((drawn) => setTimeout(drawn, 100)))
      await expect(value(view)).toHaveText(after)

      refuse()
      await expect(page.getByText(word)).toBeVisible()
      await expect(value(view)).toHaveText(before)
      await phone.back()
    })
})

interface Edit {
  at: Route
  read: Endpoint
  edit: (view: Locator) => Promise<unknown>
  after: RegExp
}

const edits: Record<string, Edit> = {
  'an address': {
    at: 'subPackages/mine/setup/address/address',
    read: getList,
    async edit(view) {
      await view.getByRole('button', { name: '编辑' }).first().click()
      await view.getByLabel('门牌号').fill('9号楼 901室')
      await tap(view, '保存')
    },
    after: /9号楼 901室/,
  },
  'a training goal': {
    at: 'subPackages/mine/figure',
    read: getPersonal,
    async edit(view) {
      await tap(view, '编辑')
      await view.getByText('增肌').click()
      await tap(view, '保存')
    },
    after: /训练目标\s*增肌/,
  },
}

test('what was edited stands on the page below before that has loaded anew', async ({
  page,
  phone,
  view,
}) => {
  for (const [name, { at, read, edit, after }] of Object.entries(edits))
    await test.step(name, async () => {
      await openSample(page, at)
      const answer = await hold(page, read)
      await edit(view)
      await expect(view).toHaveAttribute('data-route', at)
      await expect(view).toContainText(after)
      answer()
      await phone.back()
    })
})
