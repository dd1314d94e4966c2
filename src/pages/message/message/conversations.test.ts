// @vitest-environment happy-dom
import { role } from '@/api/model'
import { expect, it } from 'vitest'
import type { ChatUser, ImConversation, ImMessage } from '@/chat/messages'
import { buildRoute } from '@/host/address'
import { setStored } from '@/host/storage'
import { chatQueryOf, labelOf, rowOf, titleOf } from './conversations'

setStored('userInfo', { id: 'me' })

it.each<[Partial<ImMessage> | undefined, string]>([
  [undefined, '暂无消息'],
  [{ messageType: 4, sentStatus: 1 }, '[发送失败]'],
  [{ messageType: 2, text: '看看', extra: '{"shareType":"dataset"}' }, '[分享卡片]'],
  [{ messageType: 2, text: '<b>早</b>', extra: '{broken' }, '<b>早</b>'],
  [{ messageType: 2, text: '早', extra: 'null' }, '早'],
  [{ messageType: 1 }, '[自定义消息]'],
  [{ messageType: 3 }, '[语音消息]'],
  [{ messageType: 4 }, '[图片消息]'],
  [{ messageType: 6 }, '[视频消息]'],
  [{ messageType: 12 }, '[位置消息]'],
  [{ messageType: 0, rawData: '{"message":"教练已接单"}' }, '教练已接单'],
  [{ messageType: 0, rawData: '不是 JSON' }, '不是 JSON'],
  [{ messageType: 0 }, ''],
  [{ messageType: 8 }, ''],
])('the last message %j reads "%s"', (message, label) => {
  expect(labelOf(message as ImMessage)).toBe(label)
})

function row(conversationType: 1 | 2, name: string, more: { sender?: ChatUser; size?: number }) {
  const extra = more.sender ? JSON.stringify({ senderUser: more.sender }) : '{broken'
  const conversation = { conversationType, targetId: 'x', lastMessage: { userInfo: { extra } } }
  const entry = { chatGroup: 'x', name, avatar: '', memberCount: more.size! }
  return rowOf(conversation as ImConversation, entry)
}

it.each([
  [row(1, 'abcdefghijkl', {}), 'abcdefghijkl'],
  [row(1, 'abcdefghijklm', {}), 'abcdefghijkl...'],
  [row(2, 'Runners', { size: 8 }), 'Runners(8人)'],
  [row(2, 'Runners', {}), 'Runners(0人)'],
])('title %#', (conversation, title) => {
  expect(titleOf(conversation)).toBe(title)
})

const sender = { userId: 'x', phone: '199' }

it.each([
  [
    row(1, 'A', { sender: { ...sender, appRole: role.user } }),
    'type=10&userId=x&name=A&conversationType=1',
  ],
  [
    row(1, 'A', { sender: { ...sender, appRole: role.coach } }),
    'userId=x&name=A&phone=199&conversationType=1',
  ],
  [row(1, 'A', {}), 'userId=x&name=A&conversationType=1'],
  [
    row(2, 'A', { sender: { ...sender, appRole: role.coach }, size: 8 }),
    'type=20&userId=x&name=A&conversationType=2&memberCount=8',
  ],
])('query of the chat %#', (conversation, query) => {
  expect(buildRoute('subPackages/im/imContent', chatQueryOf(conversation)).split('?')[1]).toBe(
    query,
  )
})
