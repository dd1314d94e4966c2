// @vitest-environment happy-dom
import { role } from '@/api/model'
import { expect, it } from 'vitest'
import type { ChatUser, ImConversation, ImMessage } from '@/chat/messages'
import { buildRoute } from '@/host/address'
import { chatKind, messageKind, sentState } from '@/host/im/message'
import { setStored } from '@/host/storage'
import { chatQueryOf, labelOf, rowOf, titleOf } from './conversations'

setStored('userInfo', { id: 'me' })

it.each<[Partial<ImMessage> | undefined, string]>([
  [undefined, '暂无消息'],
  [{ messageType: messageKind.picture, sentStatus: sentState.failed }, '[发送失败]'],
  [{ messageType: messageKind.text, text: '看看', extra: '{"shareType":"dataset"}' }, '[分享卡片]'],
  [{ messageType: messageKind.text, text: '<b>早</b>', extra: '{broken' }, '<b>早</b>'],
  [{ messageType: messageKind.text, text: '早', extra: 'null' }, '早'],
  [{ messageType: messageKind.custom }, '[自定义消息]'],
  [{ messageType: messageKind.voice }, '[语音消息]'],
  [{ messageType: messageKind.picture }, '[图片消息]'],
  [{ messageType: messageKind.video }, '[视频消息]'],
  [{ messageType: messageKind.place }, '[位置消息]'],
  [{ messageType: messageKind.tip, rawData: '{"message":"教练已接单"}' }, '教练已接单'],
  [{ messageType: messageKind.tip, rawData: '不是 JSON' }, '不是 JSON'],
  [{ messageType: messageKind.tip }, ''],
  [{ messageType: messageKind.recalled }, ''],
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
  [row(chatKind.private, 'abcdefghijkl', {}), 'abcdefghijkl'],
  [row(chatKind.private, 'abcdefghijklm', {}), 'abcdefghijkl...'],
  [row(chatKind.group, 'Runners', { size: 8 }), 'Runners(8人)'],
  [row(chatKind.group, 'Runners', {}), 'Runners(0人)'],
])('title %#', (conversation, title) => {
  expect(titleOf(conversation)).toBe(title)
})

const sender = { userId: 'x', phone: '199' }

it.each([
  [
    row(chatKind.private, 'A', { sender: { ...sender, appRole: role.user } }),
    'type=10&userId=x&name=A&conversationType=1',
  ],
  [
    row(chatKind.private, 'A', { sender: { ...sender, appRole: role.coach } }),
    'userId=x&name=A&phone=199&conversationType=1',
  ],
  [row(chatKind.private, 'A', {}), 'userId=x&name=A&conversationType=1'],
  [
    row(chatKind.group, 'A', { sender: { ...sender, appRole: role.coach }, size: 8 }),
    'type=20&userId=x&name=A&conversationType=2&memberCount=8',
  ],
])('query of the chat %#', (conversation, query) => {
  expect(buildRoute('subPackages/im/imContent', chatQueryOf(conversation)).split('?')[1]).toBe(
    query,
  )
})
