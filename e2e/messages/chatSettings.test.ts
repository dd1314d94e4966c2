import { blockInclude, blockUser } from '../../src/api/pairLink.ts'
import { write } from '../../sandbox/control/messages/chat.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { viewOf } from '../../sandbox/world/messages/chat.ts'
import { chatKind } from '../../src/host/im/message.ts'
import { control, expect, tap, test } from '../phone.ts'
import { chatWith, lin } from './chat.ts'

const settings = () => viewOf(demoUser.id, { type: chatKind.private, targetId: lin.id })

test.beforeEach(({ phone }) => phone.signIn())

test('a chat is pinned and muted; a refused switch turns back', async ({ page, phone, view }) => {
  settings().notificationLevel = 2
  await phone.open(chatWith(lin))
  await expect(view.getByRole('img', { name: '消息免打扰' })).toBeVisible()
  await tap(view, '聊天设置')
  const [pin, mute] = ['置顶', '消息免打扰'].map((name) => view.getByRole('switch', { name }))
  await expect(mute).toBeChecked()
  await mute.click()
  await pin.click()
  await expect.poll(settings).toMatchObject({ top: true, notificationLevel: 1 })
  await phone.back()
  await expect(view.getByRole('img', { name: '消息免打扰' })).toBeHidden()

  await tap(view, '聊天设置')
  await expect(pin).toBeChecked()
  await page.evaluate(() => (window.device.online = false))
  await pin.click()
  await expect(page.getByText('设置失败')).toBeVisible()
  await expect(pin).toBeChecked()
})

test('a switch that is tapped before a reply has come stays where it was put last', async ({
  page,
  phone,
  view,
}) => {
  settings().notificationLevel = 5
  await page.routeWebSocket(/im\/messages/, (socket) => {
    const service = socket.connectToServer()
    const late = new Set<number>()
    socket.onMessage((text) => {
      const { id, ask } = JSON.parse(String(text)) as { id: number; ask: string }
      if (/Conversation.+(Status|Level)$/.test(ask)) late.add(id)
      service.send(text)
    })
    service.onMessage((text) => {
      const isLate = late.has((JSON.parse(String(text)) as { id: number }).id)
      setTimeout(() => socket.send(text), isLate ? 3000 : 0)
    })
  })
  await phone.open(`/subPackages/im/getSet?conversationType=1&targetId=${lin.id}`)
  const pin = view.getByRole('switch', { name: '置顶' })
  await pin.click()
  await expect(view.getByRole('switch', { name: '消息免打扰' })).toBeChecked()
  await expect(pin).toBeChecked()
  await expect.poll(() => settings().top).toBe(true)
  await pin.click()
  await expect.poll(() => settings().top).toBe(false)
  await pin.click()
  await pin.click()
  await pin.click()
  await expect.poll(() => settings().top).toBe(true)
  await expect(pin).toBeChecked()
})

test('who is blocked can’t write until the block is lifted', async ({ page, phone, view }) => {
  await phone.open(`/subPackages/im/getSet?conversationType=1&targetId=${lin.id}`)
  const dialog = view.getByRole('dialog')
  await tap(view, '拉黑')
  control.next(blockUser, { refuse: '操作太频繁' })
  await tap(dialog, '拉黑')
  await expect(page.getByText('操作太频繁')).toBeVisible()
  await tap(dialog, '拉黑')
  await expect(page.getByText('拉黑成功')).toBeVisible()
  expect(write('text', '在吗').sentStatus).toBe(1)

  await phone.reload()
  control.next(blockInclude, { refuse: '服务繁忙' })
  await phone.follow(`/subPackages/im/getSet?conversationType=1&targetId=${lin.id}`)
  await tap(view, '服务繁忙，点击重试')
  await tap(view, '已拉黑')
  await expect(dialog).toContainText('是否取消拉黑该用户')
  await tap(dialog, '确定')
  await expect(page.getByText('移除黑名单成功')).toBeVisible()
  expect(write('text', '在吗').sentStatus).toBe(2)

  await tap(view, '举报')
  await expect(view).toHaveAttribute('data-route', 'subPackages/community/reportSq')
})
