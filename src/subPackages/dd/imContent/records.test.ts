import { role } from '@/api/model'
import { expect, it } from 'vitest'
import type { ImMessage } from '@/chat/messages'
import { chatKind } from '@/host/im/message'
import { envelope, syncOf, type Pair } from './records'

const pair: Pair = {
  currentUser: { id: '7', name: '小满', avatar: 'me.png', phone: '13800138000' },
  otherInfo: {
    id: '8',
    name: '阿青',
    avatar: 'qing.png',
    appRole: role.user,
    phone: '13900139000',
  },
  groupId: 'dong_9',
  takeId: '9',
}

it('a notification leads to its sender, and no number reaches the stranger', () => {
  const record = envelope(pair, '', '你好')
  expect(JSON.parse(record.pushData!)).toEqual({
    type: 100,
    userId: '7',
    name: '小满',
    conversationType: chatKind.group,
    groupId: 'dong_9',
    id: '9',
  })
  expect(JSON.stringify(record)).not.toMatch(/13\d{9}/)
  expect([record.pushTitle, envelope(pair, '跑友', '你好').pushTitle]).toEqual(['小满', '跑友'])
})

it.each([
  [2, { txtMsg: '你好' }],
  [3, { audioMsg: '/stored', audioDuration: 6 }],
  [4, { imgMsg: '/stored' }],
  [6, { videoMsg: '/stored', videoDuration: 6 }],
  [12, {}],
])('a message of kind %i fills only its own fields', (messageType, fields) => {
  const message = { messageType, text: '你好', remote: '/stored', local: '/local', duration: 6 }
  const sync = syncOf(message as ImMessage, pair, '')
  const filled = Object.fromEntries(Object.entries(sync).filter(([, value]) => value !== ''))
  expect(filled).toEqual({ ...fields, groupChat: 'dong_9', takeId: '9' })
})
