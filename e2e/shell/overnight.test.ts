import type { Page } from '@playwright/test'
import dayjs from 'dayjs'
import { workOutToday } from '../../sandbox/control/posters/day.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { dietDay, entriesOn } from '../../sandbox/world/diet/diary.ts'
import { now } from '../../sandbox/world/state.ts'
import { foodRecipeSave } from '../../src/api/food.ts'
import { outdoorRun } from '../../src/api/sports.ts'
import { drag } from '../finger.ts'
import { openSample } from '../openSample.ts'
import { control, expect, tap, test } from '../phone.ts'

/** The phone lies there until the next morning. */
async function sleep(page: Page) {
  const night = dayjs(now()).add(1, 'day').hour(7).startOf('hour').diff(now())
  control.advance(night)
  await page.clock.fastForward(night)
}

test.beforeEach(async ({ page, phone }) => {
  await page.clock.install()
  await phone.signIn()
})

test('in a diary left open overnight, breakfast belongs to the new day', async ({
  page,
  phone,
  view,
}) => {
  await phone.open('/subPackages/food/detail')
  await expect(view.getByRole('progressbar')).toBeVisible()
  await tap(view, '+ 早餐')
  const egg = view.getByRole('checkbox').first()
  await expect(egg).toBeVisible()
  const evening = entriesOn(demoUser.id, dietDay()).length
  await sleep(page)
  expect(entriesOn(demoUser.id, dietDay())).toHaveLength(0)

  await egg.click()
  await tap(view.getByRole('dialog', { name: '食物分量' }), '确认')
  await tap(view, '确定')
  await expect(view.getByRole('region', { name: '早餐' })).toBeVisible()
  expect(entriesOn(demoUser.id, dietDay())).toHaveLength(1)
  expect(entriesOn(demoUser.id, dietDay(1))).toHaveLength(evening)

  await sleep(page)
  await expect(view.getByText('还没有饮食记录哦～')).toBeVisible()
})

test('a meal that is saved as the day ends is shown under the day that it belongs to', async ({
  page,
  phone,
  view,
}) => {
  await phone.open()
  const toMidnight = dayjs(now()).endOf('day').diff(now()) - 60_000
  control.advance(toMidnight)
  await page.clock.fastForward(toMidnight)
  await phone.follow('/subPackages/food/detail')
  await tap(view, '+ 加餐')
  await view.getByRole('checkbox').first().click()
  await tap(view.getByRole('dialog', { name: '食物分量' }), '确认')
  control.next(foodRecipeSave, { wait: 1500 })
  const saving = page.waitForRequest(`**${foodRecipeSave.path}`)
  await tap(view, '确定')
  await saving
  await page.clock.fastForward(120_000)
  await expect(view.getByRole('region', { name: '加餐' })).toBeVisible()
})

test('a poster left open overnight is about the new day', async ({ page, phone, view }) => {
  workOutToday(outdoorRun.projectType)
  await phone.open('/subPackages/share/index')
  const preview = view.getByRole('article', { name: '海报预览' })
  await expect(preview).toContainText(/[1-9]\d*千卡/)
  await sleep(page)
  await expect(preview).toContainText(/今日运动消耗\s*0千卡/)
})

test('the live programme goes on with today, unless another day was chosen', async ({
  page,
  phone,
  view,
}) => {
  await phone.open('/subPackages/live/index/index')
  const chosen = view.getByRole('tab', { selected: true })
  const date = (daysAhead: number) => dayjs(now()).add(daysAhead, 'day').format('DD')
  await expect(chosen).toHaveText(`今日${date(0)}`)
  await sleep(page)
  await expect(chosen).toHaveText(`今日${date(0)}`)
  await view.getByRole('tab').nth(2).click()
  await sleep(page)
  await expect(chosen).toContainText(date(1))
  await sleep(page)
  await sleep(page)
  await expect(chosen).toHaveText(`今日${date(0)}`)
})

test('a game of luck left open overnight offers the new day its draw', async ({
  page,
  phone,
  view,
}) => {
  const cover = view.getByRole('img', { name: '刮奖涂层' })
  await phone.open()
  await openSample(page, 'subPackages/power/scratch')
  await drag(cover, { x: -140 })
  await expect(view.getByText('恭喜获得6.6元现金红包')).toBeAttached()
  await sleep(page)
  await expect(view.getByText('恭喜获得6.6元现金红包')).toBeHidden()
  await expect(cover).toBeVisible()

  await openSample(page, 'subPackages/power/lottery')
  await expect(view.getByRole('button', { name: '立即抽奖' })).toBeVisible()
  await sleep(page)
  await expect(view.getByRole('button', { name: '活跃度不足' })).toBeVisible()
})
