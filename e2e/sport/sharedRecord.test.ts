import type { Page } from '@playwright/test'
import { treadmill } from '../../src/api/sports.ts'
import { expect, tap, test } from '../phone.ts'
import { barOf, green, panel, recorded, red } from './recorded.ts'

const lines = (page: Page) => page.locator('.leaflet-overlay-pane path:not(.map-arrows)')

test('the link of a run with pauses opens in a browser that knows nothing of the app', async ({
  browser,
  faults,
  page: app,
  phone,
  view,
}) => {
  await phone.signIn()
  const run = recorded({ pauses: 2 })
  await phone.open(run.summary)
  await tap(view, '分享我的户外跑记录')
  await tap(view, '微信好友')
  const card = await app.evaluate(
    () => window.device.log.find(({ what }) => what === 'share')!.detail as { href: string },
  )
  expect(card).toMatchObject({
    title: '苏小满的运动记录',
    href: `${new URL(app.url()).origin}/h5/sport?recordId=${run.id}&url=sorvek://pages/index/index`,
  })

  const page = await browser.newPage()
  page.on('pageerror', ({ message }) => faults.push(message))
  page.on('response', (reply) => reply.ok() || faults.push(reply.url()))
  await page.goto(card.href)
  await expect(panel(page, '运动概况')).toContainText(`${run.sportDistance}公里`)
  await expect(barOf(page, run.fastestTime)).toHaveCSS('background-color', green)
  await expect(barOf(page, run.slowestTime)).toHaveCSS('background-color', red)
  await expect(lines(page)).toHaveCount(3)
  await expect(page.locator('.map-arrows')).toBeVisible()

  const replay = page.getByRole('button', { name: '轨迹视频' })
  await replay.click()
  await expect(replay).toBeHidden()
  await expect(replay).toBeVisible({ timeout: 10_000 })
  await expect(lines(page)).toHaveCount(3)
  await panel(page, '海拔').scrollIntoViewIfNeeded()
  await expect(replay).toBeHidden()

  await expect(page.getByRole('img', { name: '海拔曲线' })).toHaveAttribute('width')
  expect(await page.evaluate(() => ['device' in window, localStorage.length])).toEqual([false, 0])
  await page.close()
})

test('a treadmill record has no map, and tells the embedding page what is shared', async ({
  page,
}) => {
  const { id, sportStep } = recorded({ projectType: treadmill.projectType })
  await page.route(/detailData/, (call) => call.abort(), { times: 1 })
  await page.goto(`/h5/sport?recordId=${id}`)
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(page.getByRole('heading')).toHaveText(['苏小满', '运动配速', '步频步幅'])
  await expect(panel(page, '步频步幅')).toContainText(`总步数${sportStep}`)
  await expect(page.getByRole('application')).toHaveCount(0)

  const told = await page.evaluateHandle(() => {
    const messages: unknown[] = []
    addEventListener('message', ({ data }) => messages.push(data))
    return messages
  })
  for (const name of ['分享我的跑步机记录', '朋友圈', '返回'])
    await page.getByRole('button', { name }).click()
  await expect
    .poll(() => told.jsonValue())
    .toEqual([{ data: { data: 3, url: '' } }, { key: 'back' }])

  await page.goto('/h5/sport?recordId=1')
  await expect(page.getByText('没有找到这条运动记录')).toBeVisible()
})

test("the app's own copy shows the sample record, with a picture to share", async ({
  page,
  phone,
}) => {
  await phone.signIn()
  await phone.open('/subPackages/sport/shareVue?recordId=1')
  const frame = page.getByTitle('运动分享').contentFrame().locator('body')
  const picture = page.waitForResponse(/staticmap/)
  await tap(frame, '分享我的户外跑记录')
  await (await picture).finished()
  const logged = page.waitForEvent('console', (line) => /from webview/.test(line.text()))
  await tap(frame, '社区')
  expect(await (await logged).args()[1].jsonValue()).toEqual({
    data: { data: 0, url: expect.stringMatching(/^blob:/) },
  })

  await frame.click({ position: { x: 180, y: 100 } })
  await tap(frame, '返回')
  await expect.poll(phone.stack).not.toContain('subPackages/sport/shareVue')
})
