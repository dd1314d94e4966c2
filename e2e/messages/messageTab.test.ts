import type { Locator } from '@playwright/test'
import { groupList, noticeClear } from '../../src/api/message.ts'
import { setGroup, write } from '../../sandbox/control/messages/chat.ts'
import { notify, readAll } from '../../sandbox/control/messages/notices.ts'
import { demoUser, register, remove } from '../../sandbox/world/account/accounts.ts'
import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { countUnread, listMessages, viewOf } from '../../sandbox/world/messages/chat.ts'
import { chatKind } from '../../src/host/im/message.ts'
import { drag } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const tab = '/pages/message/message'
const [lin] = coaches
/** The chats' code and connection come after the first page. */
const chatsCome = { timeout: 15_000 }

const rowOf = (view: Locator, text: string) => view.getByRole('listitem').filter({ hasText: text })

async function swipeAway(row: Locator) {
  await row.evaluate((element) => element.scrollIntoView({ block: 'center' }))
  await drag(row, { x: -120 })
  await tap(row, '删除')
}

test.beforeEach(({ phone }) => phone.signIn())

test('a deleted conversation stays deleted, and comes back without its history', async ({
  page,
  phone,
  view,
}) => {
  await page.routeWebSocket(/im\/messages/, (socket) => {
    const service = socket.connectToServer()
    socket.onMessage((frame) => {
      const isLate = String(frame).includes('clearMessages')
      setTimeout(() => service.send(frame), isLate ? 2000 : 0)
    })
  })
  await phone.open(tab)
  const row = rowOf(view, '[自定义消息]')
  await expect(row).toContainText(lin.name, chatsCome)
  await swipeAway(row)
  await expect(row.locator('[aria-busy=true]')).toHaveText('删除')
  await expect(row).toBeHidden()

  await page.goto('about:blank')
  await phone.open(tab)
  await expect(rowOf(view, '好的，谢谢教练！')).toBeVisible(chatsCome)
  await expect(row).toBeHidden()

  write('text', '周四见')
  await expect(rowOf(view, '周四见').getByLabel('1条未读')).toHaveText('1')
  const all = { type: 1, targetId: lin.id, sentTime: Infinity, order: 0, count: 50 } as const
  expect(listMessages(demoUser.id, all).map(({ text }) => text)).toEqual(['周四见'])
  await rowOf(view, '周四见').click()
  await expect.poll(phone.stack).toContain('subPackages/im/imContent')
})

test('every conversation has its row, but drift notes, unknown groups and deleted accounts', async ({
  phone,
  view,
}) => {
  for (let friend = 10; friend < 65; friend++) {
    write('text', `你好${friend}`, { from: register(`139000000${friend}`).account.id })
  }
  const unread = countUnread(demoUser.id, [chatKind.private])
  const { account: gone } = register('13900000099')
  write('text', '我注销了', { from: gone.id })
  remove(gone)
  viewOf(demoUser.id, { type: chatKind.private, targetId: coaches[1].id }).top = true
  for (const group of ['dong_7', 'left']) {
    setGroup(group, [demoUser.id, lin.id])
    write('text', '群里的话', { group })
  }
  setGroup('left', [lin.id])
  await phone.open(tab)

  await expect(rowOf(view, '你好')).toHaveCount(55, chatsCome)
  await expect(rowOf(view, '[自定义消息]')).toHaveCount(1)
  await expect(rowOf(view, '好的，谢谢教练！')).toHaveCount(1)
  await expect(rowOf(view, '群里的话')).toHaveCount(0)
  await expect(view.getByRole('button', { name: '动动消息' })).toHaveText('动动消息 1')
  await expect.poll(() => countUnread(demoUser.id, [chatKind.group])).toBe(1)
  await expect(rowOf(view, '我注销了')).toHaveCount(0)
  await expect.poll(() => countUnread(demoUser.id, [chatKind.private])).toBe(unread)

  control.next(groupList, { refuse: '服务繁忙' })
  write('text', '晚到的话')
  await expect(view.page().getByText('服务繁忙')).toBeVisible()
  await expect(rowOf(view, '你好')).toHaveCount(55)
})

test('a pull brings new notices, and a category goes only when it was cleared', async ({
  page,
  phone,
  view,
}) => {
  readAll()
  await phone.open(tab)
  const row = rowOf(view, '账户通知')
  await expect(row).toBeVisible()
  notify(49)
  await drag(rowOf(view, '服务通知'), { y: 200 })
  await expect(row).toContainText('钱包余额')
  await expect(row.getByLabel('1条未读')).toHaveText('')

  control.next(noticeClear, { refuse: '操作太频繁' })
  await swipeAway(row)
  await expect(page.getByText('操作太频繁')).toBeVisible()
  await row.getByRole('button', { name: '删除' }).press('Enter')
  await expect(row).toBeHidden()
  expect((await phone.stack()).at(-1)).toBe('pages/message/message')
})
