import { postCategory } from '../../src/api/community'
import type { Locator, Page, Route } from '@playwright/test'
import { post } from '../../sandbox/control/community/people.ts'
import { notify } from '../../sandbox/control/messages/notices.ts'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { publish, squareFeed } from '../../sandbox/world/community/posts.ts'
import { postView } from '../../sandbox/world/community/views.ts'
import { likeInsert, squareVideoList } from '../../src/api/community.ts'
import { seenBy } from '../../src/api/model.ts'
import { drag } from '../finger.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'

const route = 'subPackages/community/videoLook'
const clip = { category: 1 as const, list: ['/files/world/clips/run-1.mp4'] }

const videos = () =>
  squareFeed(userWith().id).filter(({ category }) => category === postCategory.video)

async function open(phone: Phone, id: string, more = '') {
  await phone.signIn()
  await phone.open(`/${route}?id=${id}&type=0${more}`)
}

const inSight = (view: Locator) => view.getByRole('feed').locator('> :not([inert])')
const swipe = (view: Locator, by: number, held?: () => Promise<unknown>) =>
  drag(view.getByRole('feed'), { y: -300 * by }, held)

/** The screens, counted from the one in sight, whose video runs with its sound on. */
const sounding = (page: Page) =>
  page
    .locator('video')
    .evaluateAll((players: HTMLVideoElement[]) =>
      players
        .filter(({ paused, muted }) => !paused && !muted)
        .map((player) => Math.round(player.getBoundingClientRect().top / innerHeight)),
    )
const running = (page: Page) =>
  page
    .locator('video')
    .evaluateAll((players: HTMLVideoElement[]) => players.filter(({ paused }) => !paused).length)

/** The first clip of a run may have to be drawn. */
async function plays(page: Page, view: Locator) {
  await expect(inSight(view).getByRole('slider')).toHaveAttribute('aria-valuemax', '6', {
    timeout: 20_000,
  })
  await expect.poll(() => sounding(page)).toEqual([0])
  // The still lies under the player only, no longer on it.
  await expect(inSight(view).locator('img[src*="t_480"]')).toHaveCount(1)
}

/** A link opens the app without a tap, and before one a browser may hold the sound back. */
async function hears(page: Page, view: Locator) {
  await inSight(view)
    .locator('footer')
    .click({ position: { x: 4, y: 70 } })
  await plays(page, view)
}

test('swipes lead through all videos once, across pages, with one sound and three players', async ({
  page,
  view,
  phone,
}) => {
  const all = Array.from({ length: 12 }, (_, i) =>
    post({ ...clip, content: `第${12 - i}段` }),
  ).reverse()
  await open(phone, all[0].id)
  await hears(page, view)
  // The last video becomes the current one twice before its page arrives.
  const held: Route[] = []
  await page.route(/squareVideoList/, (call) => void held.push(call), { times: 2 })
  for (let number = 2; number <= 10; number++) await swipe(view, 1)
  await expect(inSight(view)).toContainText('第10段')
  await expect.poll(() => held.length).toBe(1)
  await swipe(view, -1)
  await plays(page, view)
  await swipe(view, 1)
  await expect.poll(() => held.length).toBe(2)
  for (const call of held) await call.continue()

  for (const { content } of videos().slice(10, 21)) {
    await expect(view.getByRole('feed')).toContainText(content.slice(0, 8))
    await swipe(view, 1)
    await expect(inSight(view)).toContainText(content.slice(0, 8))
  }
  await plays(page, view)
  await expect(page.locator('video')).toHaveCount(3)
})

test('a list that settles back keeps its video', async ({ page, view, phone }) => {
  await page.clock.install()
  await open(phone, videos()[0].id)
  await hears(page, view)
  await page.clock.pauseAt(Date.now() + 60_000)
  await swipe(view, 1)
  await swipe(view, -1)
  await page.clock.runFor(2000)
  expect(await sounding(page)).toEqual([0])
})

test('nothing sounds on after the app or the feed is left, also in mid-swipe', async ({
  page,
  view,
  phone,
}) => {
  await page.clock.install()
  await open(phone, videos()[0].id)
  await hears(page, view)
  await page.clock.pauseAt(Date.now() + 60_000)

  await swipe(view, 1)
  await page.evaluate(() => window.device.background())
  await page.clock.runFor(2000)
  expect(await running(page)).toBe(0)
  await page.evaluate(() => window.device.foreground())
  await page.clock.resume()
  await plays(page, view)

  await swipe(view, 1, () => phone.follow('/subPackages/mine/setup/index'))
  await expect.poll(phone.stack).toContain('subPackages/mine/setup/index')
  await page.clock.runFor(2000)
  expect(await running(page)).toBe(0)
  await phone.back()
  await plays(page, view)

  const players = await page.locator('video').elementHandles()
  await swipe(view, 1)
  await tap(view, '返回')
  await expect(page.locator('video')).toHaveCount(0)
  await page.clock.runFor(2000)
  for (const player of players)
    expect(await player.evaluate((video: HTMLVideoElement) => [video.paused, video.src])).toEqual([
      true,
      '',
    ])
})

test('where the browser refuses sound the video starts muted, until the first tap', async ({
  page,
  view,
  phone,
}) => {
  await page.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      return this.muted ? play.call(this) : Promise.reject(new DOMException('', 'NotAllowedError'))
    }
  })
  await open(phone, videos()[0].id)
  await expect(view.getByRole('slider')).toHaveAttribute('aria-valuenow', '1', { timeout: 20_000 })
  expect(await sounding(page)).toEqual([])
  await tap(inSight(view), '隐藏文字')
  await plays(page, view)
})

test('a tap pauses, the bar seeks, and a long press saves to the album', async ({
  page,
  view,
  phone,
}) => {
  await open(phone, videos()[0].id)
  await hears(page, view)
  await drag(view.getByRole('slider'), { x: 90 }, () =>
    expect(view.getByText('00:04/00:06')).toBeVisible(),
  )
  await expect(view.getByRole('slider')).toHaveAttribute('aria-valuenow', '4')
  await tap(inSight(view), '暂停')
  await expect.poll(() => sounding(page)).toEqual([])
  await tap(inSight(view), '播放')
  await plays(page, view)

  const save = async () => {
    await drag(view.getByRole('feed'), {}, () => page.waitForTimeout(600))
    await page.getByRole('button', { name: '保存' }).click()
  }
  await save()
  await expect(view.getByText('保存成功')).toBeVisible()
  await page.evaluate(() => (window.device.online = false))
  await save()
  await expect(view.getByText('保存失败')).toBeVisible()
  const log = await page.evaluate(() => window.device.log.map(({ what }) => what))
  expect(log.filter((what) => what === 'savedVideo')).toHaveLength(1)
  expect(await sounding(page)).toEqual([0])
})

test('a like counts only when it is accepted, and a follow marks all videos of the author', async ({
  page,
  view,
  phone,
}) => {
  const [, newer] = [post(clip, '柠檬气泡水'), post(clip, '柠檬气泡水')]
  await open(phone, newer.id)
  const like = inSight(view).getByRole('button', { name: '点赞' })
  control.next(likeInsert, { refuse: '操作太频繁' })
  await like.click()
  await expect(page.getByText('操作太频繁')).toBeVisible()
  await expect(like).toHaveText('0')
  await like.click()
  await expect(like).toHaveText('1')

  await tap(inSight(view), '关注')
  await expect(view.getByText('已关注').nth(1)).toBeAttached()
  await swipe(view, 1)
  await tap(inSight(view), '已关注')
  await tap(view, '不再关注')
  await expect(inSight(view).getByText('关注', { exact: true })).toBeVisible()

  await tap(inSight(view), '说点好听的…')
  await page.keyboard.type('跑得真轻快')
  await tap(view, '发布')
  await expect(inSight(view).getByRole('button', { name: '评论' })).toHaveText('1')
})

test('after a deletion the next video plays, then the one before, and then the feed closes', async ({
  page,
  view,
  phone,
}) => {
  const { id } = userWith()
  for (const own of videos().filter(({ authorId }) => authorId === id))
    own.category = postCategory.pictures
  const [, second, first] = ['三', '二', '一'].map((number) =>
    publish(id, { ...clip, content: `第${number}段` }),
  )
  await open(phone, first.id, '&source=1')
  await expect(inSight(view)).toContainText('第一段')
  const remove = async () => {
    await tap(view, '分享')
    await tap(view, '删除')
  }
  await tap(inSight(view), userWith().name)
  await expect(view).toHaveAttribute('data-route', 'subPackages/coachOrUser/userInfo')
  await phone.back()
  await swipe(view, 1)
  await remove()
  await expect(inSight(view)).toContainText('第三段')
  expect(await phone.stored('videoindex')).toBe(second.id)
  await remove()
  await expect(inSight(view)).toContainText('第一段')
  await plays(page, view)
  await remove()
  await expect.poll(phone.stack).not.toContain(route)
})

test('a feed that did not arrive can be asked for again, and a hidden video stays hidden', async ({
  view,
  phone,
}) => {
  control.next(squareVideoList, { refuse: '服务繁忙，请稍后再试' })
  await open(phone, post({ ...clip, visibility: seenBy.followers }, '柠檬气泡水').id)
  await expect(view.getByText('服务繁忙，请稍后再试')).toBeVisible()
  control.next(squareVideoList, { status: 500 })
  await tap(view, '重新加载')
  await expect(view.getByText('服务繁忙，请稍后再试')).toBeHidden()
  await tap(view, '重新加载')
  await expect(view.getByText('视频不存在或已被删除')).toBeVisible()
})

test('the video of a notice plays alone, with fresh counts, and the notice is read', async ({
  page,
  view,
  phone,
}) => {
  const stored = { ...postView(userWith().id, videos()[0]), likeNum: 9999 }
  const calls: string[] = []
  page.on('request', (request) => calls.push(request.url()))
  const notice = notify(13)
  await phone.store({ videolist: [stored] })
  await open(phone, stored.id, `&source=3&msgId=${notice.id}`)
  await hears(page, view)
  await expect(view.getByRole('button', { name: '点赞' })).toHaveText(`${videos()[0].likes.length}`)
  await swipe(view, 1)
  await expect(page.locator('video')).toHaveCount(1)
  expect(notice.read).toBe(true)
  expect(calls.filter((url) => url.includes('VideoList'))).toEqual([])
})
