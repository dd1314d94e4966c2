import { userWith } from '../../sandbox/world/account/accounts.ts'
import { allPosts } from '../../sandbox/world/community/posts.ts'
import { getcredential } from '../../src/api/common.ts'
import { getShareData, getShareSave } from '../../src/api/sport.ts'
import { treadmill } from '../../src/api/sports.ts'
import { doubleTap } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'
import { barOf, green, panel, recorded, red } from './recorded.ts'

const postsOf = (id: string) => allPosts().filter(({ workout }) => workout?.recordId === id)

test('each sport has its own panels', async ({ phone, view }) => {
  await phone.signIn()
  await phone.device({ position: { latitude: 31.3, longitude: 121.6 } })
  const run = recorded()
  await phone.open(run.summary)
  await expect(view.getByTitle('开始')).toBeInViewport()
  await tap(view, '我的位置')
  await expect(view.getByTitle('开始')).not.toBeInViewport()
  await expect(panel(view, '运动概况')).toContainText(`${run.sportDistance}公里`)
  await expect(barOf(view, run.fastestTime)).toHaveCSS('background-color', red)
  await expect(barOf(view, run.slowestTime)).toHaveCSS('background-color', green)
  expect((await barOf(view, run.slowestTime).boundingBox())!.width).toBeGreaterThan(130)

  for (const [projectType, titles, caption, button, maps] of [
    [0, ['运动配速', '步频步幅', '海拔'], '平均配速', '户外跑', 1],
    [1, ['步频步幅', '海拔'], '步数', '徒步', 1],
    [2, ['骑行时速', '海拔'], '平均时速(km/h)', '骑行', 1],
    [3, ['运动配速', '步频步幅'], '平均配速', '跑步', 0],
  ] as const) {
    await phone.follow(recorded({ projectType }).summary)
    await expect(view.getByRole('heading', { level: 2 })).toHaveText(['苏小满', ...titles])
    await expect(panel(view, '运动概况')).toContainText(caption)
    await expect(view.getByRole('button', { name: `分享我的${button}记录` })).toBeEnabled()
    await expect(view.getByTitle('结束')).toHaveCount(maps)
  }

  await phone.follow(`${run.summary}&fromType=1`)
  await expect(panel(view, '海拔')).toContainText(`${run.climbingHeight}`)
  await expect(view.getByRole('button', { name: '分享我的' })).toHaveCount(0)
})

test('the replay waits, runs the whole track once, and stops', async ({ page, phone, view }) => {
  await phone.signIn()
  await page.clock.install()
  const { summary, sportDistance } = recorded({ km: 1, minutes: 6 })
  await phone.open(summary)
  await expect(view.getByTitle('结束')).toBeVisible()
  await page.clock.pauseAt(Date.now() + 60_000)
  await tap(view, '轨迹视频')
  await expect(view.getByTitle('当前位置')).toBeVisible()
  await page.clock.runFor(1900)
  await expect(view.getByText('0.00', { exact: true })).toBeVisible()
  const before = await view.getByTitle('当前位置').boundingBox()
  await page.clock.runFor(500)
  await page.clock.fastForward(4000)
  await expect(view.getByText(/^0\.[45]\d$/)).toBeVisible()
  expect(await view.getByTitle('当前位置').boundingBox()).not.toEqual(before)
  await page.clock.fastForward(20_000)
  await expect(view.getByText(`${sportDistance}`, { exact: true })).toBeVisible()
})

test('a run is posted once, with a picture of its map and a place', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  const { id, summary, sportDistance } = recorded()
  await phone.open(summary)
  await tap(view, '分享我的户外跑记录')
  await tap(view, '社区')
  await expect(view.getByText(`户外跑 ${sportDistance} 公里`)).toBeVisible()
  await expect(view.getByAltText('运动轨迹')).toHaveJSProperty('naturalWidth', 690)

  await view.getByRole('textbox').fill('晨跑打卡')
  await tap(view, '添加位置')
  await expect(
    page.getByRole('radiogroup', { name: '地点' }).getByRole('radio').first(),
  ).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(view.getByText('添加位置')).toHaveCount(0)

  control.next(getShareSave, { refuse: '内容审核未通过' })
  await tap(view, '发布')
  await expect(page.getByText('内容审核未通过')).toBeVisible()
  await doubleTap(view.getByRole('button', { name: '发布' }))
  await expect(page.getByText('发布成功')).toBeVisible()
  await expect(view.getByRole('button', { name: '发布' })).toBeDisabled()
  await expect(panel(view, '运动概况')).toBeVisible()
  await expect(view.getByRole('dialog', { name: '分享至' })).toBeHidden()
  expect(postsOf(id)).toMatchObject([
    {
      content: '晨跑打卡',
      cityName: '上海市',
      map: expect.stringMatching(/\.jpg$/),
      workout: { sportDistance },
    },
  ])
})

test('a summary and a replay that did not arrive are asked for again', async ({ phone, view }) => {
  await phone.signIn()
  const { summary, sportDistance } = recorded()
  control.next(getShareData, { status: 502 })
  await phone.open(summary)
  await tap(view, '重新加载')
  await expect(panel(view, '运动概况')).toContainText(`${sportDistance}公里`)

  control.next(getShareData, { status: 502 })
  await tap(view, '轨迹视频')
  await tap(view, '重新加载')
  await expect(view.locator('footer b')).not.toHaveText('0.00')
})

for (const happens of ['fails', 'gets no answer']) {
  test(`when storing the picture ${happens}, the post goes on without`, async ({
    page,
    phone,
    view,
  }) => {
    await phone.signIn()
    const { id, summary } = recorded()
    await phone.open(summary)
    await page.route(`**${getcredential.path}*`, (route) =>
      happens === 'fails' ? route.abort() : undefined,
    )
    const asked = page.waitForRequest(`**${getcredential.path}*`)
    await tap(view, '分享我的户外跑记录')
    await tap(view, '社区')
    await asked
    await tap(view, '发布')
    await expect(view.getByAltText('运动轨迹')).toHaveCount(0)
    await expect.poll(() => postsOf(id)).toMatchObject([{ map: undefined, cityName: '' }])
  })
}

test('a minor shares to WeChat only', async ({ page, phone, view }) => {
  userWith().isAdolescentModel = 1
  await phone.signIn()
  await phone.open(recorded({ projectType: treadmill.projectType }).summary)
  await tap(view, '分享我的跑步记录')
  await tap(view, '社区')
  await expect(view.getByText('青少年模式下，该功能不可使用')).toBeVisible()
  await tap(view, '我知道了')
  const report = page.waitForRequest((it) =>
    `${it.url()}${it.postData()}`.includes('motion_share_wx_moments'),
  )
  await tap(view, '朋友圈')
  await report
  expect(await phone.stored('shareAdd')).toBeNull()
})

test('without a real name nothing is posted', async ({ page, phone, view }) => {
  userWith().isRealName = 0
  await phone.signIn()
  await phone.open('/subPackages/sport/Dynamic?type=1')
  await tap(page.getByRole('dialog'), '取消')
  await tap(view, '发布')
  await tap(page.getByRole('dialog'), '同意')
  await expect.poll(phone.stack).toContain('subPackages/mine/authen')
})
