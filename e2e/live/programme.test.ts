import { informSave } from '../../src/api/community.ts'
import { liveInfo } from '../../src/api/live.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { isFollowing, toggleFollow } from '../../sandbox/world/community/follows.ts'
import { allClasses } from '../../sandbox/world/live/classes.ts'
import { ordersOf } from '../../sandbox/world/orders/orders.ts'
import { male } from '../../src/api/model.ts'
import { expect, tap, test } from '../phone.ts'
import { list } from './room.ts'

test('a class is reserved, its coach followed and left, and a replay watched', async ({
  page,
  phone,
  view,
}) => {
  const { account } = register('13900001111')
  account.sex = male
  await phone.signIn('13900001111')
  await phone.open(`/${list}`)
  await view.getByRole('tab').nth(1).click()
  await view.getByRole('button', { name: '立即预约' }).first().click()
  await expect(view.getByText('千卡')).toBeVisible()
  await expect(view.getByRole('button', { name: '关注', exact: true })).toBeVisible()
  const readAnew = page.waitForResponse(`**${liveInfo.path}?*`)
  await tap(view, '立即预约')
  await expect(page.getByText('预约成功，开播前提醒您')).toBeVisible()
  await expect(view.getByRole('button', { name: '已预约' })).toBeDisabled()

  async function followAndLeave() {
    await view.getByRole('button', { name: '关注', exact: true }).click()
    await tap(view, '已关注')
    await tap(view, '取消')
    await tap(view, '已关注')
    await tap(view, '同意')
    await expect(view.getByRole('button', { name: '关注', exact: true })).toBeVisible()
  }
  await readAnew
  // The same was done on another phone, which this page doesn't know: a tap must not undo it.
  const { coach } = allClasses().find(({ reservedBy }) => reservedBy.has(account.id))!
  toggleFollow(account.id, coach.id)
  await followAndLeave()
  await expect.poll(() => isFollowing(account.id, coach.id)).toBe(false)
  await tap(view, '退出')
  await expect(view.getByRole('button', { name: '已预约' })).toBeEnabled()

  await view.getByRole('tab', { name: '今日' }).click()
  await view.getByRole('button', { name: '查看回放' }).first().click()
  const played = () =>
    view.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime / video.duration)
  await expect.poll(played).toBeGreaterThan(0.05)
  await tap(view, '暂停')
  await view.getByRole('slider', { name: '播放进度' }).fill('90')
  await expect.poll(played).toBeCloseTo(0.9)
  await tap(view, '播放')
  await expect.poll(played).toBe(1)
  await expect(view.getByRole('button', { name: '播放' })).toBeVisible()
  await followAndLeave()
})

test('the report of a gym lesson goes out as kind 6', async ({ page, phone, view }) => {
  const { number } = ordersOf(demoUser.id)[0]
  await phone.signIn()
  await phone.open(`/subPackages/live/report/report?type=7&orderNumber=${number}`)
  await view.getByText('场地与描述不符').click()
  const sent = page.waitForRequest(`**${informSave.path}`)
  await tap(view, '提交')
  expect((await sent).postDataJSON()).toEqual({
    serviceId: number,
    content: '',
    cause: '场地与描述不符',
    imgUrls: '',
    type: 6,
  })
  await expect(page.getByText('操作成功')).toBeVisible()
})
