import type { Locator, Page } from '@playwright/test'
import dayjs from 'dayjs'
import { gfFinish } from '../../src/api/trainingCourse.ts'
import { makeOfficial } from '../../sandbox/control/training/courses.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { squareFeed } from '../../sandbox/world/community/posts.ts'
import { now, timeText } from '../../sandbox/world/state.ts'
import { actionOf } from '../../sandbox/world/training/actions.ts'
import { createCourse } from '../../sandbox/world/training/courses.ts'
import { libraryItem } from '../../sandbox/world/training/courseSeeds.ts'
import { arrange, entriesOf } from '../../sandbox/world/training/schedule.ts'
import { doubleTap } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const name = '一分钟深蹲'
const squat = libraryItem(actionOf('squat'))
let id: string

test.beforeEach(async ({ page, phone }) => {
  // Whoever trains over midnight looks for the entry under another day.
  control.advance(dayjs(now()).add(1, 'day').hour(12).diff(now()))
  createCourse(demoUser.id, {
    ...{ name, shortName: name, coverUrl: '', about: '', actionLevel: '', actionType: '' },
    status: 0,
    group: [
      { loopCount: 1, restDuration: 60, items: [{ ...squat, countUnit: '计数', actionCount: 5 }] },
      { loopCount: 1, items: [{ ...squat, countUnit: '计时', actionCount: 30 }] },
    ],
  })
  id = makeOfficial(name).id
  arrange(demoUser.id, [{ datasetId: id, startTime: timeText(now()) }])
  await phone.signIn()
  await page.clock.install({ time: now() })
})

const heard = (page: Page) =>
  page.evaluate(() =>
    window.device.log
      .filter(({ what }) => what === 'speech' || what === 'sound')
      .map(({ what, detail }) => (what === 'speech' ? detail : '嗒')),
  )
const isFinished = () => entriesOf(demoUser.id).find(({ courseId }) => courseId === id)?.isFinished

async function start(view: Locator) {
  await tap(view, '开始训练')
  await expect(view.getByRole('heading', { name: '1/2 徒手深蹲' })).toBeVisible()
}

test('a planned course is trained from its entry and posted', async ({ page, phone, view }) => {
  await phone.open('/subPackages/train/schedule')
  const entry = view.getByRole('button', { name })
  await entry.getByText('去训练').click()
  await start(view)

  await page.clock.runFor(24_000)
  expect((await heard(page)).join(' ')).toBe('第一个动作徒手深蹲五次 三 二 一 开始 一 二 三 四 五')
  await tap(view, '跳过休息')
  await page.clock.runFor(11_000)
  await expect(view.getByRole('heading', { name: '2/2 徒手深蹲' })).toBeVisible()
  expect(await heard(page)).toContain('嗒')

  // It ends under the action's detail, which stays.
  await tap(view, '动作详解')
  await expect(view.getByText('细节图式').first()).toBeVisible()
  await page.clock.runFor(35_000)
  expect((await phone.stack()).at(-1)).toBe('subPackages/action/detail')
  await phone.back()
  await expect(view.getByRole('definition')).toContainText(['', '', '2', '2组'])
  expect(await phone.stack()).not.toContain('subPackages/train/courseVideo')

  await view.getByRole('radio', { name: '困难', exact: true }).click()
  await doubleTap(view.getByRole('button', { name: '发布到社区' }))
  await expect(view.getByRole('button', { name: '开始训练' })).toBeVisible()
  await phone.back()
  await expect(entry).toContainText('已完成')
  expect(squareFeed(demoUser.id).filter(({ courseId }) => courseId === id)).toMatchObject([
    { category: 4, content: expect.stringContaining('感觉困难') },
  ])
})

test('a course from the list, ended early, touches no entry', async ({ page, phone, view }) => {
  await phone.open('/subPackages/train/index')
  await tap(view, name)
  await start(view)
  await tap(view, '暂停')
  await expect(view.locator('video')).toHaveJSProperty('paused', true)
  await view.getByRole('button', { name: '结束', exact: true }).click()
  await tap(view, '结束训练')
  await expect(view.getByRole('definition')).toHaveText([/00:0\d/, '0次', '0', '0组'])

  control.next(gfFinish, { refuse: '服务繁忙' })
  await tap(view, '完成')
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await page.clock.runFor(600)
  await tap(view, '完成')
  await expect(view.getByRole('button', { name: '开始训练' })).toBeVisible()
  expect(isFinished()).toBe(false)
  await phone.back()
  await view.getByRole('tab', { name: '已练' }).click()
  await expect(view.getByRole('button', { name: '个动作' }).first()).toContainText(name)
})

test('a report that can’t be had yet stays owed, also to who goes back', async ({
  page,
  phone,
  view,
}) => {
  const total = view.getByRole('time')
  const notLoaded = page.getByText('页面加载失败，请检查网络后重试')
  await page.route(/assets\/courseEnd/, (route) => route.abort())
  await phone.open(`/subPackages/train/courseDetail?id=${id}`)
  await start(view)
  // The first action takes 24 s, and the clock goes on meanwhile.
  await page.clock.runFor(10_000)
  await tap(view, '下一个')
  await tap(view, '下一个')
  await expect(notLoaded).toBeVisible()

  await tap(view, '上一个')
  const before = await total.innerText()
  await page.clock.runFor(10_000)
  await expect(total).not.toHaveText(before)
  expect((await phone.stack()).at(-1)).toBe('subPackages/train/courseVideo')

  await tap(view, '下一个')
  await tap(view, '下一个')
  await expect(notLoaded).toBeVisible()
  await phone.back()
  await expect(view.getByRole('button', { name: '开始训练' })).toBeVisible()
  await page.unroute(/assets\/courseEnd/)
  await page.clock.runFor(4000)
  await expect(view.getByText('训练数据')).toBeVisible()
  await phone.back()
  await expect(view.getByRole('button', { name: '开始训练' })).toBeVisible()
})

test('leaving the player leaves silence and an upright screen', async ({ page, phone, view }) => {
  const screen = () =>
    page.evaluate(() => ({ isOn: window.device.screenKeptOn, isTurned: window.device.landscape }))
  await phone.open(`/subPackages/train/courseDetail?id=${id}`)
  await start(view)
  await tap(view, '下一个')
  await page.evaluate(() => (window.device.sideways = true))
  await page.clock.runFor(10_000)
  expect(await screen()).toEqual({ isOn: true, isTurned: false })

  await phone.back()
  await expect(view.getByRole('button', { name: '开始训练' })).toBeVisible()
  const before = await heard(page)
  expect(before.at(-1)).toBe('嗒')
  await page.clock.runFor(40_000)
  expect(await heard(page)).toEqual(before)
  expect((await phone.stack()).at(-1)).toBe('subPackages/train/courseDetail')
  expect(await screen()).toEqual({ isOn: false, isTurned: false })
})
