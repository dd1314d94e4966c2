import { role } from '@/api/model'
import { expect, it } from 'vitest'
import { chatKind } from '@/host/im/message'
import { envelope, type Sides } from './envelope'

const currentUser = { id: '7', name: '小满', avatar: 'me.png', phone: '13800138000' }
const withCoach: Sides = {
  currentUser,
  conversationType: chatKind.private,
  friend: { id: '8', name: '林教练', avatar: 'lin.png', appRole: role.coach, phone: '13900139000' },
}

it.each([
  ['周四的学员', '周四的学员'],
  ['', '小满'],
])('to somebody who calls the user %j, a notification comes from "%s"', (remark, name) => {
  const record = envelope(withCoach, remark, '你好')
  expect(record).toMatchObject({
    userId: '8',
    name: '林教练',
    pushTitle: name,
    pushContent: '你好',
  })
  expect(JSON.parse(record.pushData!)).toEqual({
    type: '',
    userId: '7',
    name,
    phone: '13800138000',
    conversationType: chatKind.private,
  })
  expect(JSON.parse(record.userExtra!)).toEqual({
    senderUser: { userId: '7', name: '小满', portrait: 'me.png', appRole: 1, phone: '13800138000' },
    targetUser: {
      userId: '8',
      name: '林教练',
      portrait: 'lin.png',
      appRole: 2,
      phone: '13900139000',
    },
  })
})

it('in a group the notification is the group’s, and its text names the writer', () => {
  const friend = { id: '9', name: '夜跑团' }
  const sides: Sides = {
    currentUser,
    friend,
    conversationType: chatKind.group,
    type: '20',
    memberCount: '12',
  }
  const record = envelope(sides, '不算数', '[图片消息]')
  expect(record).toMatchObject({ userId: '7', pushTitle: '夜跑团', pushContent: '小满:[图片消息]' })
  expect(JSON.parse(record.pushData!)).toMatchObject({
    type: '20',
    userId: '9',
    name: '夜跑团',
    memberCount: '12',
  })
  expect(JSON.parse(record.userExtra!).targetUser).toEqual({ userId: '9', name: '夜跑团' })
})
