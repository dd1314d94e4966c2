import type { Page } from '@playwright/test'
import { uploads } from '../../sandbox/storage.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { allPosts } from '../../sandbox/world/community/posts.ts'
import { getcredential } from '../../src/api/common.ts'
import { diarySave } from '../../src/api/community.ts'
import { pickPhotos, pickVideo } from '../album.ts'
import { doubleTap, drag } from '../finger.ts'
import { hold } from '../network.ts'
import { control, expect, tap, test } from '../phone.ts'

const editor = (kind: string) => `/subPackages/community/release_${kind}`
const permissions = { camera: 'allowed', album: 'allowed' } as const

const saying = (text: string) => allPosts().filter(({ content }) => content === text)
const contentOf = (address: string) =>
  Buffer.from(uploads().get(address.replace('/storage/', ''))!.body).toString()

/** Somebody whose first run is over. */
const newUser = (number: string, isRealName: 0 | 1) =>
  Object.assign(register(number).account, { sex: 1, isRealName })

/** In journeys all pictures are alike; these say which they are. */
const namePhotos = (page: Page) =>
  page.route('**/phone/album/*', (route) =>
    route.fulfill({ body: route.request().url().split('/').at(-1) }),
  )

const places = (page: Page) => page.getByRole('radiogroup', { name: '地点' }).getByRole('radio')
const confirmPlace = (page: Page) => page.getByRole('button', { name: '确定' }).click()

test('a new user publishes, another likes and comments, and the first is told', async ({
  page,
  phone,
  secondPhone,
  view,
}) => {
  test.slow()
  newUser('13900000001', 1)
  newUser('13900000002', 1)
  await phone.signIn('13900000001')
  await phone.open('/pages/community/index')
  await tap(view, '发布')
  await view.getByRole('menuitem', { name: '发布图文' }).click()
  await tap(view, '添加图片')
  await tap(view, '开启权限')
  await pickPhotos(page, [1])
  await view.getByRole('textbox').fill('第一次跑完五公里')
  await tap(view, '添加位置')
  const name = await places(page).nth(1).locator('b').innerText()
  await places(page).nth(1).click()
  await confirmPlace(page)
  await expect(view.getByRole('button', { name })).toBeVisible()
  await doubleTap(view.getByRole('button', { name: '发布' }))
  await expect(view.getByRole('article').first()).toContainText('第一次跑完五公里')
  const posts = saying('第一次跑完五公里')
  expect(posts).toMatchObject([{ cityName: '上海市', cityCode: '310101', address: name }])

  const other = await secondPhone('13900000002')
  await other.goto(`/#/subPackages/community/trends_img?id=${posts[0].id}`)
  const detail = other.locator('.page:not([aria-hidden])')
  await tap(detail, '点赞')
  await tap(detail, '写评论')
  await detail.getByPlaceholder('请输入评论').fill('恭喜！')
  await tap(detail, '发布')
  await expect(detail.getByRole('article').filter({ hasText: '恭喜！' })).toBeVisible()

  await phone.follow('/pages/message/message')
  await expect(view.getByRole('button', { name: /赞.* 1$/ })).toBeVisible()
  await tap(view, '评论 1')
  await expect(view.getByRole('article')).toContainText('恭喜！')
})

test('pictures keep their dragged order, and failures lose nothing else', async ({
  page,
  phone,
  view,
}) => {
  await namePhotos(page)
  await phone.signIn()
  await phone.device({ permissions })
  await phone.open(editor('img'))
  await view.getByRole('textbox').fill('练腿日')
  await tap(view, '添加图片')
  control.next(getcredential, { refuse: '上传服务繁忙' })
  await pickPhotos(page, [9, 1, 2, 3, 4])
  await expect(page.getByText('上传服务繁忙')).toBeVisible()
  await expect(view.getByText('(4/9)')).toBeVisible()

  await drag(view.getByAltText('图片4'), { x: 110, y: -110 })
  await drag(view.getByAltText('图片1'), { x: 230 })
  await tap(view, '删除图片2')
  control.next(diarySave, { refuse: '发布太频繁' })
  await tap(view, '发布')
  await expect(page.getByText('发布太频繁')).toBeVisible()

  // "发布" waits for a picture on its way, and stops when that fails.
  await tap(view, '添加图片')
  control.next(getcredential, { wait: 1000, refuse: '存储空间不足' })
  await pickPhotos(page, [5])
  await expect(view.getByText('上传中')).toBeVisible()
  await tap(view, '发布')
  await expect(page.getByText('存储空间不足')).toBeVisible()
  await tap(view, '添加图片')
  expect(saying('练腿日')).toEqual([])
  control.next(getcredential, { wait: 1000 })
  await pickPhotos(page, [6])
  await expect(view.getByText('上传中')).toBeVisible()
  await tap(view, '发布')
  await expect
    .poll(() => saying('练腿日').map(({ list }) => list.map(contentOf)))
    .toEqual([['4.jpg', '1.jpg', '3.jpg', '6.jpg']])
})

test('a video is needed, of 120 seconds at most', async ({ page, phone, view }) => {
  async function pickLasting(seconds: number) {
    await page.evaluate((value) => {
      Object.defineProperty(HTMLMediaElement.prototype, 'duration', { value, configurable: true })
    }, seconds)
    await tap(view, '添加视频')
    await pickVideo(page)
  }
  await phone.signIn()
  await phone.open(editor('video'))
  await view.getByRole('textbox').fill('深蹲跟练')
  await tap(view, '发布')
  await expect(page.getByText('请添加视频！')).toBeVisible()

  await pickLasting(121)
  // Its first frames are drawn first, which takes a busy machine long.
  await expect(page.getByText('不能选择超过120秒的视频')).toBeVisible({ timeout: 30_000 })
  expect(uploads().size).toBe(0)

  control.next(getcredential, { refuse: '上传服务繁忙' })
  await pickLasting(120)
  await expect(page.getByText('上传服务繁忙')).toBeVisible()
  await pickLasting(120)
  await expect(view.getByAltText('视频封面')).toBeVisible()
  await tap(view, '发布')
  await expect
    .poll(() => saying('深蹲跟练'))
    .toMatchObject([
      { authorId: demoUser.id, category: 1, list: [expect.stringMatching(/\.mp4$/)] },
    ])
})

test('a post stands on the square, from whichever tab and however late it comes', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open('/pages/community/index')
  await expect(view.getByRole('article')).toHaveCount(20)
  await view.locator('.page-scroller').evaluate((scroller) => scroller.scrollTo(0, 2000))
  await view.getByRole('tab', { name: '关注' }).click()
  await tap(view, '发布')
  await view.getByRole('menuitem', { name: '发布图文' }).click()
  await view.getByRole('textbox').fill('山里信号不好')
  control.next(diarySave, { wait: 1500 })
  await tap(view, '发布')
  await phone.back()
  await expect(page.getByText('发布成功')).toBeVisible()
  await view.getByRole('tab', { name: '广场' }).click()
  const first = view.getByRole('article').first()
  await expect(first).toContainText('山里信号不好')
  await expect(first).toBeInViewport()
})

test('a bare point gives a post its city and no name', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open(editor('img'))
  await view.getByRole('textbox').fill('路过')
  await tap(view, '添加位置')
  await page.locator('.leaflet-container').click({ position: { x: 60, y: 60 } })
  await expect(places(page).filter({ hasText: '地图位置' })).toBeChecked()
  await confirmPlace(page)
  await expect(view.getByRole('button', { name: '添加位置' })).toBeVisible()
  await tap(view, '发布')
  await expect.poll(() => saying('路过')).toMatchObject([{ cityName: '上海市', address: '' }])
})

test('without a real name only the sport editor publishes', async ({ page, phone, view }) => {
  newUser('13900000003', 0)
  await phone.signIn('13900000003')
  await phone.device({ locationSignal: false })
  await phone.open(`${editor('img')}?img=/storage/poster.png`)
  await page.getByRole('button', { name: '取消' }).click()
  await expect(view.getByText('(0/9)')).toBeVisible()
  await tap(view, '添加位置')
  await expect(view.getByText('开启定位服务')).toBeVisible()
  await phone.back()
  await tap(view, '发布')
  await page.getByRole('button', { name: '同意' }).click()
  await expect(view).toHaveAttribute('data-route', 'subPackages/mine/authen')

  await phone.follow(editor('sport'))
  await tap(view, '添加位置')
  await expect(page.getByText('系统异常,请重新操作')).toBeVisible()
  await page.evaluate(() => (window.device.locationSignal = true))
  await tap(view, '添加位置')
  await confirmPlace(page)
  await expect(view.getByRole('button', { name: '上海市黄浦区' })).toBeVisible()
  await view.getByRole('textbox').fill('收工')
  await tap(view, '发布')
  await expect(page.getByText('发布成功')).toBeVisible()
  expect(saying('收工')).toMatchObject([{ category: 2, list: [] }])
})

test('the list of places writes into the editor below', async ({ page, phone, view }) => {
  await phone.signIn()
  await phone.open(editor('img'))
  await expect(view.getByRole('textbox')).toBeVisible()
  // Who searches is faster than the answer to where they are.
  const locate = await hold(page, { path: '/geocode/regeo' })
  await phone.follow('/subPackages/community/addMap')
  await view.getByPlaceholder('搜索地点').fill('体育馆')
  await view.getByPlaceholder('搜索地点').press('Enter')
  locate()
  await places(page).first().click()
  await tap(view, '完成')
  await expect(view.getByRole('button', { name: /体育馆$/ })).toBeVisible()

  await phone.follow('/subPackages/community/addMap')
  await tap(view, '不显示位置')
  await expect(view.getByRole('button', { name: '添加位置' })).toBeVisible()
})
