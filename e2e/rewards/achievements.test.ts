import { workOutToday } from '../../sandbox/control/posters/day.ts'
import { register, userWith } from '../../sandbox/world/account/accounts.ts'
import { achievementOwnList } from '../../src/api/achievement.ts'
import { getcredential } from '../../src/api/common.ts'
import { male } from '../../src/api/model.ts'
import { outdoorRun } from '../../src/api/sports.ts'
import { control, expect, tap, test } from '../phone.ts'
import { lastPicture, picturesLeft, withRealCode } from '../posters/picture.ts'

const firstRun = '/subPackages/mine/achievement/detail?title=追风跑者&id=run-1-1'
const editor = 'subPackages/community/release_img'

test('a first run lights its badge, and shows the way to the next', async ({
  page,
  phone,
  view,
}) => {
  const { account } = register('13900001111')
  account.sex = male
  workOutToday(outdoorRun.projectType, account.phone)
  await phone.signIn(account.phone)
  await phone.open('/subPackages/mine/achievement/index')
  await expect(view.getByText('总共拥有1个成就')).toBeVisible()
  const runs = view.getByRole('region', { name: '追风跑者' })
  await expect(runs.getByRole('img')).toHaveCount(3)
  await tap(runs, '追风跑者 1/5')
  await expect(runs.getByRole('img', { name: '未获得' })).toHaveCount(4)

  const training = view.getByRole('tab', { name: '训练' })
  control.next(achievementOwnList, { refuse: '服务繁忙' })
  await training.click()
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await expect(view.getByRole('tab', { selected: true })).toHaveText('运动')
  await training.click()
  await expect(view.getByText('完成私教1节')).toBeVisible()
  await view.getByRole('tab', { name: '运动' }).click()
  await expect(runs.getByRole('img')).toHaveCount(3)

  await tap(runs, '累计跑步5次')
  await expect(view.getByText('在Sorvek累计跑步5次即可获得')).toBeVisible()
  await expect(view.getByText('已完成：1 次')).toBeVisible()
  await expect(view.getByRole('button', { name: /炫耀一下|分享/ })).toHaveCount(0)
  await tap(view, '已获得')
  await expect(view.getByText(/^－ \d{4}年\d\d月\d\d日获得 －$/)).toBeVisible()
  await expect(view.getByRole('heading', { level: 1 })).toHaveText('追风跑者')
})

test('the poster of the badge shown goes to each of its places', async ({ page, phone, view }) => {
  await withRealCode(page)
  await page.clock.install()
  await phone.signIn()
  await phone.open(firstRun)
  await tap(view, '炫耀一下')
  await tap(view, '保存到手机')
  await expect(page.getByText('保存下载成功')).toBeVisible()
  const first = await lastPicture(page)
  expect(first).toMatchObject({ scene: 'album', width: 600, height: 778 })
  expect(first.code).toBe('https://sorvek.example')
  await view.getByRole('dialog').click({ position: { x: 10, y: 100 } })

  // The next badge's poster is still being drawn when its target is tapped.
  let release!: () => void
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/badges/run-2-5.png', async (route) => {
    if (route.request().resourceType() === 'fetch') await held
    await route.continue()
  })
  await view.getByRole('navigation', { name: '系列成就' }).getByRole('button').nth(1).click()
  await expect(view.getByRole('heading', { name: '累计跑步5次' })).toBeVisible()
  await tap(view, '分享')
  await tap(view, '朋友圈')
  await expect(view.getByText('生成中...')).toBeVisible()
  expect(await picturesLeft(page)).toHaveLength(1)
  release()
  await expect(page.getByText('已分享到朋友圈')).toBeVisible()
  await tap(view, '微信好友')
  await expect(page.getByText('已分享给微信好友')).toBeVisible()
  const [, timeline, chat] = await picturesLeft(page)
  expect([timeline.scene, chat.scene]).toEqual(['WXSceneTimeline', 'WXSceneSession'])
  expect(timeline.file).not.toBe(first.file)

  control.next(getcredential, { refuse: '服务繁忙' })
  await tap(view, '社区')
  await page.clock.fastForward(2000)
  await expect(page.getByText('服务繁忙')).toBeVisible()
  expect(await phone.stack()).not.toContain(editor)
  await tap(view, '社区')
  await page.clock.fastForward(2000)
  await expect.poll(phone.stack).toContain(editor)
})

for (const platform of ['android', 'ios'] as const) {
  test(`on ${platform} a refused album says so, and a minor posts nothing`, async ({
    page,
    phone,
    view,
  }) => {
    userWith().isAdolescentModel = 1
    await phone.device({ platform, permissionAnswer: 'refuse' })
    await phone.signIn()
    await phone.open(firstRun)
    await tap(view, '炫耀一下')
    await tap(view, '保存到手机')
    await expect(page.getByText('保存失败，请稍后重试')).toBeVisible()
    await tap(view, '社区')
    await expect(page.getByText('青少年模式下，该内容不可访问')).toBeVisible()
    expect(await picturesLeft(page)).toEqual([])
  })
}
