import * as hand from '../../sandbox/control/live/room.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { coinsOf } from '../../sandbox/world/wallet/coins.ts'
import { liveUser } from '../../src/api/live.ts'
import { signedIn, storeFirst } from '../../tools/signedIn.ts'
import { expect, tap, test } from '../phone.ts'
import { enterRoom, list, room, say, watchSockets } from './room.ts'

test('two viewers chat and give; one is muted, then kept out', async ({
  browser,
  faults,
  page,
  phone,
  sandbox,
  view,
}) => {
  test.slow()
  hand.silence()
  const live = hand.watchedBy()
  // On a busy machine the first drawing takes longer than the gift is waited for.
  const giftDrawn = fetch(`${sandbox.url}/files/world/gifts/car.svga`)
  const { account: admin } = register('13900002222')
  Object.assign(admin, { isRealName: 1, sex: 1, nickName: '房管阿木' })

  const adminPage = await (await browser.newContext()).newPage()
  adminPage.setDefaultTimeout(20_000)
  const adminView = adminPage.locator('.page:not([aria-hidden])')
  adminPage.on('pageerror', (error) => faults.push(error.message))
  const sockets = [watchSockets(page), watchSockets(adminPage)]
  await storeFirst(adminPage, await signedIn(sandbox.url, admin.phone))
  await adminPage.addInitScript(
    `localStorage.device = '{"platform":"ios","permissionAnswer":"allow"}'`,
  )
  await adminPage.goto(`/#/${list}`)
  await phone.device({ platform: 'ios' })
  await phone.signIn()
  await phone.open(`/${list}`)
  await Promise.all([enterRoom(view), enterRoom(adminView)])
  await Promise.all(sockets.map(({ joined }) => joined()))

  await say(view, '  ')
  await expect(page.getByText('不能发送空消息哦')).toBeVisible()
  await say(view, '教练好')
  await say(adminView, '欢迎新朋友')
  for (const one of [view, adminView]) {
    await expect(one.getByRole('log')).toContainText('苏小满:教练好')
    await expect(one.getByRole('log')).toContainText('房管阿木:欢迎新朋友')
  }

  const coins = coinsOf(demoUser.id)
  await giftDrawn
  await tap(view, '送礼物')
  await view.getByRole('button', { name: '跑车' }).dblclick()
  const animation = view.getByRole('img', { name: '礼物动画' })
  const isPainted = (canvas: HTMLCanvasElement) =>
    canvas.getContext('2d')!.getImageData(375, 560, 1, 1).data[3] > 0
  await expect.poll(() => animation.evaluate(isPainted), { intervals: [100] }).toBe(true)
  await expect(view.getByRole('button', { name: '充值' })).toContainText(String(coins - 520))
  await expect(animation).toBeHidden()
  await tap(view, '关闭')
  await tap(adminView, '在线观众')
  await expect(adminView.getByRole('listitem').filter({ hasText: '苏小满' })).toHaveText(
    /^2苏小满\s*7\s*520$/,
  )
  await tap(adminView, '关闭')

  const name = adminView.getByText('苏小满:').last()
  await name.click()
  await expect(adminView.getByText('管理用户')).toBeHidden()
  hand.appoint(live, admin.id)
  await tap(adminView, '我知道了')
  async function punish(how: string) {
    await name.click()
    await adminView.getByRole('radio', { name: how }).click()
    await tap(adminView, '确认')
  }

  await punish('禁言')
  await expect(view.getByText('您已被管理员禁言')).toBeVisible()
  await tap(view, '我知道了')
  await say(view, '为什么')
  await expect(page.getByText('您已被禁言')).toBeVisible()
  await expect(view.getByPlaceholder('说点什么……')).toHaveValue('为什么')

  await punish('拉黑')
  await tap(view, '我知道了')
  await expect.poll(phone.stack).not.toContain(room)
  const outside = await phone.stack()
  expect(outside.slice(1)).toEqual([list])

  let entries = 0
  page.on('request', (request) => (entries += Number(request.url().endsWith(liveUser.path))))
  await enterRoom(view)
  await expect(page.getByText('您已被主播拉黑，无法进入直播间')).toBeVisible()
  await expect.poll(phone.stack).toEqual(outside)

  await tap(adminView, '更多')
  await tap(adminView, '拉黑与禁言设置')
  await tap(adminView, '取消拉黑')
  await expect(adminView.getByText('还没有被拉黑的观众')).toBeVisible()
  await adminView.getByRole('tab', { name: '禁言' }).click()
  await tap(adminView, '取消禁言')
  await expect(adminView.getByText('还没有被禁言的观众')).toBeVisible()
  expect([entries, await phone.stack()]).toEqual([2, outside])
  await adminPage.context().close()
})
