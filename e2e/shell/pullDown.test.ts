import type { Locator, Page } from '@playwright/test'
import { getList } from '../../src/api/booking.ts'
import { drag } from '../finger.ts'
import { control, expect, test } from '../phone.ts'

test.use({ contextOptions: { reducedMotion: 'no-preference' } })
test.beforeEach(async ({ phone, view }) => {
  await phone.signIn()
  await phone.open()
  await expect(view.getByRole('article')).toHaveCount(10)
})

function searches(page: Page) {
  const calls: string[] = []
  page.on('request', (request) => request.url().includes(getList.path) && calls.push(request.url()))
  return calls
}

/** Pulls far enough to refresh, and sees that something stays where it is meanwhile. */
async function pull(from: Locator, staying: Locator) {
  await staying.hover()
  const place = await staying.boundingBox()
  await drag(from, { y: 200 }, async () => expect(await staying.boundingBox()).toEqual(place))
}

test('a pull refreshes the page under a top bar that stays', async ({ page, view }) => {
  const calls = searches(page)
  const coach = view.getByRole('article').first()
  const refreshing = view.getByRole('progressbar', { name: '正在刷新' })
  await drag(coach, { y: 40 })
  await expect(refreshing).toBeHidden()

  control.next(getList, { wait: 1500 })
  await pull(coach, view.getByRole('button', { name: '搜索教练' }))
  await expect(refreshing).toBeVisible()
  await expect(refreshing).toBeHidden()
  expect(calls).toHaveLength(1)
})

test('bars, menus and sheets are no handle for the page', async ({ page, view }) => {
  const calls = searches(page)
  const search = view.getByRole('button', { name: '搜索教练' })
  await pull(search, search)
  const filters = view.getByRole('button', { name: '全部筛选' })
  await pull(filters, filters)

  await view.getByText('去下单').first().click()
  const sheet = view.getByRole('dialog', { name: '预约课程' })
  await expect(sheet.getByText('确认下单')).toBeEnabled()
  await pull(sheet.getByRole('heading'), sheet)
  await expect(sheet).toBeInViewport({ ratio: 0.99 })
  expect(calls).toEqual([])
})
