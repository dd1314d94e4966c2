import { getList } from '../../src/api/booking.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { control, expect, tap, test } from '../phone.ts'

test('25 coaches come in three pages, and filters narrow them', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open()
  const cards = view.getByRole('article')
  const bottom = () =>
    view
      .locator('.page-scroller')
      .first()
      .evaluate((it) => it.scrollTo(0, 1e6))
  for (const count of [10, 20, 25]) {
    await expect(cards).toHaveCount(count)
    await bottom()
  }
  await expect(view.getByText('没有更多数据了～')).toBeVisible()

  const query = page.waitForRequest(/appointment\/list/)
  await view.getByRole('button', { name: '女', exact: true }).click()
  expect(new URL((await query).url()).searchParams.get('sex')).toBe('2')
  await expect(view.getByText('林知远')).toBeHidden()

  // The system's back closes the panel, and only "完成" applies it.
  const done = view.getByRole('button', { name: '完成' })
  for (const close of [phone.back, () => done.click()]) {
    await view.getByRole('button', { name: '全部筛选' }).click()
    await expect(view.getByRole('button', { pressed: true })).toHaveText(['女', '不限', '不限'])
    await view.getByRole('button', { name: '1km以内' }).click()
    await close()
    await expect(done).toBeHidden()
  }
  await expect(cards).toHaveText([/沈若溪/])
})

test('without a location the city list still leads to coaches', async ({ phone, view }) => {
  await phone.signIn()
  await phone.device({ permissionAnswer: 'refuse' })
  await phone.open()
  await expect(view.getByText('重新定位')).toBeVisible()
  await tap(view, '选择城市')
  await expect(view.getByText('未获取到定位')).toBeVisible()
  await view.getByPlaceholder('输入城市名进行搜索').fill('杭')
  await view.getByRole('button', { name: '杭州市' }).click()
  await expect(view.getByText('钱塘月')).toBeVisible()
  await expect(view.getByRole('article')).toHaveCount(3)
})

test('who has just signed in is shown around, then sees the coaches', async ({ phone, view }) => {
  await phone.signIn()
  await phone.store({
    userInfo: { user_id: demoUser.id },
    hiddenNewGuidance: '',
  })
  await phone.open()
  const guidance = view.getByRole('dialog', { name: '新手引导' })
  await guidance.getByRole('button', { name: '我知道了' }).click()
  await expect(guidance).toBeHidden()
  await expect(view.getByRole('article')).toHaveCount(10)
  expect(await phone.stored('hiddenNewGuidance')).toBe(true)
})

test('a search that failed is told of and begins again at its top', async ({ phone, view }) => {
  await phone.signIn()
  await phone.open()
  await expect(view.getByRole('article')).toHaveCount(10)
  control.next(getList, { status: 500 })
  await view.getByRole('button', { name: '女', exact: true }).click()
  await view.getByRole('button', { name: '加载失败，点击重试' }).click()
  await expect(view.getByText('林知远')).toBeHidden()
  await expect(view.getByText('沈若溪')).toBeInViewport()
})

test('known coaches stand at once, and only the way to them follows the phone', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.store({ cityObj: { cityCode: '310100', city: '上海市' } })
  // The phone is located once the user has answered.
  await phone.device({ permissionAnswer: 'ask' })
  await phone.open()
  const cards = view.getByRole('article')
  const way = /\d+k?m/
  await expect(cards).toHaveCount(10)
  await cards.last().scrollIntoViewIfNeeded()
  await expect(cards).toHaveCount(20)
  await expect(cards.filter({ hasText: way })).toHaveCount(0)
  const top = () => cards.nth(9).evaluate((card) => card.getBoundingClientRect().top)
  const before = await top()

  await page.getByRole('button', { name: '允许' }).first().click()
  await expect(cards.filter({ hasText: way })).toHaveCount(20)
  expect(await top()).toBe(before)
})

test('who has come to another city sees its coaches, and nobody measures the way to the old ones', async ({
  page,
  phone,
  view,
}) => {
  const asked: URLSearchParams[] = []
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url())
    if (pathname.endsWith(getList.path)) asked.push(searchParams)
  })
  await phone.signIn()
  await phone.store({ cityObj: { cityCode: '330100', city: '杭州市' } })
  await phone.device({ permissionAnswer: 'ask' })
  await phone.open()
  await expect(view.getByText('杭州市')).toBeVisible()
  await page.getByRole('button', { name: '允许' }).first().click()
  await expect(view.getByText('上海市')).toBeVisible()
  await expect(view.getByRole('article').filter({ hasText: /\d+k?m/ })).toHaveCount(10)
  expect(asked.map((query) => [query.get('cityCode'), Boolean(query.get('latitude'))])).toEqual([
    ['330100', false],
    ['310101', true],
  ])
})
