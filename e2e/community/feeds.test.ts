import type { Locator } from '@playwright/test'
import { post } from '../../sandbox/control/community/people.ts'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { isFollowing } from '../../sandbox/world/community/follows.ts'
import { members } from '../../sandbox/world/community/people.ts'
import { squareFeed } from '../../sandbox/world/community/posts.ts'
import { diarySquareList, likeInsert } from '../../src/api/community.ts'
import { locationSubmit } from '../../src/api/pairLink.ts'
import { doubleTap, drag } from '../finger.ts'
import { networkOf } from '../network.ts'
import { signInNewcomer } from '../orders/newcomer.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'

async function openTab(phone: Phone) {
  await phone.signIn()
  await phone.open('/pages/community/index')
}

const tab = (view: Locator, name: string) => view.getByRole('tab', { name })
const selected = (view: Locator) => view.getByRole('tab', { selected: true })
const cards = (view: Locator) => view.getByRole('tabpanel').getByRole('article')
const cardWith = (view: Locator, text: string) => cards(view).filter({ hasText: text })
const scroller = (view: Locator) => view.locator('.page-scroller')
const scrollTo = (view: Locator, top: number) =>
  scroller(view).evaluate((page, y) => page.scrollTo(0, y), top)

test('a card shows its pictures, video, workout, circle or course, and opens what belongs to it', async ({
  view,
  phone,
}) => {
  const layouts = [
    { count: 1, sizes: ['149x200'] },
    { count: 2, sizes: ['149x149', '149x149'] },
    { count: 3, sizes: ['199x200', '99x99', '99x99'] },
    { count: 5, sizes: ['199x200', '99x99', '99x99'] },
  ]
  const kinds = [
    { category: 1, shows: '视频', opens: 'subPackages/community/videoLook' },
    { category: 2, shows: '运动轨迹', opens: 'subPackages/community/trends_img' },
    { category: 3, shows: '图片1', opens: 'subPackages/community/trends_img' },
    { category: 4, shows: '图片1', opens: 'subPackages/train/courseDetail' },
  ]
  for (const { category } of kinds) {
    const seeded = squareFeed(userWith().id).find((known) => known.category === category)
    post({ ...seeded, content: `第${category}类` })
  }
  for (const { count } of layouts) {
    const list = Array.from({ length: count }, (_, i) => `/files/world/posts/meal-${i}.jpg`)
    post({ content: `${count}张图`, list })
  }
  await openTab(phone)

  for (const { count, sizes } of layouts) {
    const card = cardWith(view, `${count}张图`)
    await card.scrollIntoViewIfNeeded()
    const drawn = await card
      .getByRole('img', { name: '图片' })
      .evaluateAll((all) => all.map((img) => `${img.clientWidth}x${img.clientHeight}`))
    expect(drawn).toEqual(sizes)
    await expect(card.getByLabel(`共${count}张`)).toHaveCount(count > 3 ? 1 : 0)
  }
  await expect(cardWith(view, '第2类')).toContainText(
    /户外跑步 12\.0\d公里\s*平均配速:.+消耗千卡：\d+/,
  )
  for (const { category, shows, opens } of kinds) {
    const card = cardWith(view, `第${category}类`)
    await expect(card.getByRole('img', { name: shows })).toBeVisible()
    await card.getByText(`第${category}类`).click()
    await expect(view).toHaveAttribute('data-route', opens)
    await phone.back()
  }
})

test('the square grows to its end, stands where it was left, and is pulled anew', async ({
  page,
  view,
  phone,
}) => {
  const total = squareFeed(userWith().id).length
  await openTab(phone)
  await expect(cards(view)).toHaveCount(20)
  await expect(async () => {
    await scrollTo(view, 0)
    await scrollTo(view, 1e6)
    await expect(page.getByText('没有更多数据了')).toBeVisible({ timeout: 500 })
  }).toPass({ intervals: [50] })
  await expect(cards(view)).toHaveCount(total)

  const card = cardWith(view, '一周五天带饭')
  await card.getByText('一周五天带饭').click()
  await expect(view.getByText('1/5')).toBeVisible()
  await phone.back()
  await expect(card).toBeInViewport()
  const left = await card.boundingBox()
  await tab(view, '关注').click()
  await expect(view.getByRole('navigation', { name: '我的关注' })).toBeInViewport()
  await phone.swipe(300, 100)
  await expect(selected(view)).toHaveText('广场')
  await expect.poll(() => card.boundingBox()).toEqual(left)

  // A pull that fails leaves the next one possible.
  post({ content: '刚出炉的动态' })
  // Nor does a drag that only scrolls up load anything.
  await scrollTo(view, 450)
  await drag(scroller(view), { y: 300 })
  await scrollTo(view, 0)
  const pull = () => drag(cards(view).first().getByRole('heading'), { y: 300 })
  control.next(diarySquareList, { refuse: '服务繁忙' })
  await pull()
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await expect(cards(view).first()).not.toContainText('刚出炉的动态')
  await expect(view.getByRole('progressbar', { name: '正在刷新' })).toHaveCount(0)
  await pull()
  await expect(cards(view).first()).toContainText('刚出炉的动态')
  await expect(cards(view)).toHaveCount(20)
})

test('somebody whom the user hides leaves the feeds that are loaded', async ({ view, phone }) => {
  const [, { name }] = members
  post({ content: '天天发广告' }, name)
  await openTab(phone)
  const card = cardWith(view, '天天发广告')
  await tap(card, `${name}的主页`)
  await tap(view, '资料设置')
  await tap(view, '屏蔽')
  await tap(view, '确认')
  await expect(view.getByText('取消屏蔽')).toBeVisible()
  await phone.back()
  await phone.back()
  await expect(cards(view).first()).toBeVisible()
  await expect(cardWith(view, name)).toHaveCount(0)
})

test('a like and a follow count once, and show in every feed', async ({ page, view, phone }) => {
  const me = userWith().id
  const author = members.find(({ id }) => !isFollowing(me, id))!
  const [, { id }] = ['第一条', '正好十个字的一条动态'].map((content) =>
    post({ content, cityCode: '310104' }, author.name),
  )
  await openTab(phone)
  const like = cardWith(view, '正好十个字').getByRole('button', { name: '点赞' })
  control.next(likeInsert, { refuse: '操作太快了' })
  await like.click()
  await expect(page.getByText('操作太快了')).toBeVisible()
  await expect(like).toHaveText('赞')
  await like.click()
  await expect(like).toHaveText('1')
  await doubleTap(cardWith(view, '正好十个字').getByRole('button', { name: '关注' }))

  for (const name of ['广场', '上海', '关注']) {
    await tab(view, name).click()
    await expect(like).toHaveText('1')
    await expect(cardWith(view, '第一条')).toBeVisible()
    await expect(cardWith(view, author.name).getByRole('button', { name: '关注' })).toHaveCount(0)
  }
  await expect(cardWith(view, '第一条')).toContainText('刚刚发布')
  expect(isFollowing(me, author.id)).toBe(true)

  await tap(cardWith(view, '正好十个字'), '分享')
  await tap(view, '朋友圈')
  await expect(page.getByText('已分享到朋友圈')).toBeVisible()
  const shared = await page.evaluate(
    () => window.device.log.find(({ what }) => what === 'share')!.detail as { href: string },
  )
  expect(shared).toMatchObject({
    title: `${author.name}发布了动态：正好十个字的一条动态...`,
    href: expect.stringContaining(
      `/invite-friends-coach/index.html?url=sorvekcoach://subPackages/community/trends_img?id=${id}`,
    ),
  })
  await page.goto(shared.href)
  await page.getByRole('link', { name: '打开 Sorvek 查看' }).click()
  await expect(view.getByRole('button', { name: '已关注' })).toBeVisible()
  await expect(view.getByText('正好十个字的一条动态')).toBeVisible()
})

test('who reads far down among followed people stays there when they follow another', async ({
  page,
  view,
  phone,
}) => {
  const me = userWith().id
  const [known, other] = [true, false].map(
    (isIt) => members.find(({ id }) => isFollowing(me, id) === isIt)!.name,
  )
  for (let i = 1; i <= 40; i++) post({ content: `第${i}天` }, known)
  post({ content: '新来的' }, other)
  await openTab(phone)
  await tab(view, '关注').click()
  const card = cardWith(view, '第10天')
  await expect(async () => {
    await scrollTo(view, 1e6)
    await expect(card).toBeVisible({ timeout: 300 })
  }).toPass()
  await card.evaluate((row) => row.scrollIntoView({ block: 'center' }))
  await expect(card).toBeInViewport()

  await tab(view, '广场').click()
  await tap(cardWith(view, '新来的'), '关注')
  await networkOf(page).settle()
  await tab(view, '关注').click()
  await expect(card).toBeInViewport()
  await scrollTo(view, 0)
  await expect(cardWith(view, '新来的')).toBeVisible()
})

test('the city tab comes and goes with the fix, and the selection keeps its tab', async ({
  page,
  view,
  phone,
}) => {
  async function comeBackWith(locationSignal: boolean) {
    await page.evaluate((signal) => (window.device.locationSignal = signal), locationSignal)
    await phone.comeBack()
  }
  await phone.store({ linkcommunity: '3' })
  await openTab(phone)
  await expect(tab(view, '上海')).toBeVisible()
  await expect(selected(view)).toHaveText('圈子')

  // At the same place its feed stays as it was read.
  const loads: string[] = []
  page.on('request', (call) => loads.push(...(call.url().match(/diary\/square\?.*type=2/) ?? [])))
  await Promise.all([page.waitForRequest(`**${locationSubmit.path}`), comeBackWith(true)])
  await networkOf(page).settle()
  expect(loads).toEqual([])

  await comeBackWith(false)
  await expect(tab(view, '上海')).toHaveCount(0)
  await expect(selected(view)).toHaveText('圈子')
  expect(await phone.stored('cityCode')).toBeFalsy()

  await page.evaluate(() => window.device.goTo('杭州'))
  await comeBackWith(true)
  await tab(view, '杭州').click()
  await expect(cards(view).first()).toContainText('杭州市')
  await expect(cardWith(view, '上海市')).toHaveCount(0)

  // Without an answer of the map whoever reads the city's posts goes on reading.
  control.next({ method: 'GET', path: '/qen-map/v3/geocode/regeo' }, { status: 500 })
  await Promise.all([page.waitForResponse('**/geocode/regeo*'), comeBackWith(true)])
  await networkOf(page).settle()
  await expect(selected(view)).toHaveText('杭州')
  await comeBackWith(false)
  await expect(selected(view)).toHaveText('广场')
})

test('without the permission the tab says why it wants the location, and then finds the city', async ({
  page,
  view,
  phone,
}) => {
  await phone.device({ permissionAnswer: 'refuse' })
  await openTab(phone)
  await expect(view.getByText('发布社区动态')).toBeVisible()
  await expect(tab(view, '上海')).toHaveCount(0)
  // Whoever doesn't want that isn't asked again, until they tap what needs it.
  await phone.back()
  await phone.comeBack()
  const network = networkOf(page)
  await tab(view, '动动').click()
  // Its animations may still have to be drawn, for which the city's name would wait.
  await network.settle()
  await tap(view, '进入动动')
  await page.evaluate(() => (window.device.permissionAnswer = 'allow'))
  await view.getByRole('button', { name: '开启定位', exact: true }).click()
  await expect(tab(view, '上海')).toBeVisible()
  await expect(view.getByText('发布社区动态')).toBeHidden()
})

test('in minors mode the only way on is the home tab', async ({ page, view, phone }) => {
  userWith().isAdolescentModel = 1
  await openTab(phone)
  await expect(selected(view)).toHaveText('广场')
  await expect(
    page.getByText('青少年模式下，该内容不可访问').filter({ visible: true }),
  ).toHaveCount(1)
  await page.getByRole('button', { name: '我知道了' }).click()
  await expect(view).toHaveAttribute('data-route', 'pages/index/index')
})

test('a new user finds no followed posts, and circles by their category', async ({
  view,
  phone,
}) => {
  await signInNewcomer(phone)
  await phone.open('/pages/community/index')
  await tab(view, '关注').click()
  await expect(view.getByRole('img', { name: '还没有关注的动态' })).toBeVisible()

  await tab(view, '圈子').click()
  await view.getByRole('radio', { name: '力量' }).click()
  const like = cardWith(view, '女生也要举铁').getByRole('button', { name: '点赞' })
  const likes = Number(await like.textContent())
  await expect(cardWith(view, '滨江夜跑小分队')).toHaveCount(0)
  await like.click()
  await expect(like).toHaveText(`${likes + 1}`)
  await expect(view).toHaveAttribute('data-route', 'pages/community/index')
})
