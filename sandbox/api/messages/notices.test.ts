import { beforeEach, expect, it } from 'vitest'
import * as api from '../../../src/api/message'
import { studentReport, userInfoData } from '../../../src/api/mineSettings'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import { comment, like } from '../../control/community/people'
import { notify, readAll } from '../../control/messages/notices'
import { accept, finish, prepare, start } from '../../control/orders/coach'
import { fillTraining } from '../../control/orders/coachRecords'
import { demoUser, register, userWith } from '../../world/account/accounts'
import { coaches } from '../../world/booking/coaches'
import { bondWith } from '../../world/booking/students'
import { setGroup } from '../../world/messages/chat'
import { kinds } from '../../world/messages/noticeKinds'
import { noticesOf } from '../../world/messages/notices'
import { setRemark } from '../../world/messages/remarks'
import { likesFor, unreadOf } from '../../world/messages/unread'
import { keep } from '../../world/orders/orders'
import { pastOrder } from '../../world/orders/past'
import { timeText } from '../../world/state'

const stranger = '13900139000'

beforeEach(() => {
  reset()
  register(stranger)
  callAs()
})

async function unreadByCategory() {
  const { records } = await api.userMessageList({
    params: { category: 1000, current: 1, size: 10 },
  })
  return Object.fromEntries(records.map((row) => [row.category, row.unReadCount]))
}

it('reads and clears one category, which its next notice brings back', async () => {
  readAll()
  for (const type of [46, 49, 13]) notify(type)
  expect(await unreadByCategory()).toEqual({ 1100: 0, 1200: 1, 1300: 2, 1400: 0, 6000: 0 })
  await api.userMessageReadbatch({ category: '1200' })
  await api.noticeClear({ category: 1300 })
  expect(await unreadByCategory()).toEqual({ 1100: 0, 1200: 0, 1400: 0, 6000: 0 })
  notify(46)
  const params = { category: 1300, current: 1, size: 10 }
  expect(await api.categoryMessagelist({ params })).toMatchObject({ total: 1 })
})

it('has something to tell the demo user for every type', () => {
  for (const type of Object.keys(kinds)) expect(notify(Number(type)).text).not.toContain('%')
})

it.each([demoUser.phone, stranger])('tells %s of each step of an order, once', (phone) => {
  const { id: userId } = userWith(phone)
  const order = keep(
    pastOrder({ userId, course: '上门增肌力量', coach: coaches[0], stage: 'paid' }),
  )
  for (const step of [accept, prepare, start, finish, fillTraining]) step(order.number)
  const told = noticesOf(userId).filter(({ serviceTag }) => serviceTag === order.number)
  expect(told.map(({ type }) => type)).toEqual([102, 41, 24, 15, 11])
})

it('names a conversation as the user named the person', async () => {
  setRemark(demoUser.id, coaches[0].id, '林哥')
  expect(await api.groupList([coaches[0].id])).toMatchObject([{ name: '林哥' }])
})

it('lets only its addressee read a like or a comment by its id', async () => {
  readAll()
  like()
  const ids = [likesFor(demoUser.id)[0].id, comment('加油').id, 'gone']
  const readEach = () => Promise.all(ids.map((id) => api.userMessageRead({ id })))
  callAs(stranger)
  await readEach()
  expect(unreadOf(demoUser.id)).toMatchObject({ totalFavorCount: 1, totalCommentCount: 1 })
  callAs()
  await readEach()
  expect(unreadOf(demoUser.id)).toMatchObject({ totalFavorCount: 0, totalCommentCount: 0 })
})

it('keeps later comments out of a list that is being paged', async () => {
  advance(3_600_000)
  comment('后来的')
  const firstUntil = async (time: number) => {
    const list = await api.commentList({
      params: { current: 1, size: 1, limitTime: timeText(time) },
    })
    return list && list.records[0].content
  }
  expect(await firstUntil(Date.now() - 5000)).not.toBe('后来的')
  expect(await firstUntil(Date.now() + 1000)).toBe('后来的')
})

it("has a coach's request answered once, by its addressee", async () => {
  const { id: messageId, coachId = '' } = notify(6)
  const params = { messageId, coachId, messageType: 6, extraId: coachId } as const
  await expect(
    api.confirmCoach({ params: { ...params, coachId: coaches[9].id }, ...once }),
  ).rejects.toThrow('不存在')
  callAs(stranger)
  await expect(api.confirmCoach({ params, ...once })).rejects.toThrow('不存在')
  expect(bondWith(demoUser.id, coachId)).toBeUndefined()

  callAs()
  await api.confirmCoach({ params, ...once })
  await expect(api.refuseCoach({ messageId, coachId }, once)).rejects.toThrow('已处理')
  expect(await api.confirmStatusCoach({ params })).toBe(1)
  expect(bondWith(demoUser.id, coachId)).toBeDefined()
})

it("tells a stranger nothing of somebody's refused post, week, group or number", async () => {
  const { serviceTag: id = '' } = notify(17)
  setGroup('runners', [demoUser.id])
  callAs(stranger)
  await expect(api.queryRefuseInfoById({ params: { id } })).rejects.toThrow('不存在')
  const week = { uid: demoUser.id, coachUid: coaches[0].id, date: '2024-06-10' }
  await expect(studentReport({ params: week })).rejects.toThrow('自己的周报')
  expect(await api.groupList(['runners', 'nobody', demoUser.id])).toMatchObject([
    { name: '苏小满' },
  ])
  expect(JSON.stringify(await userInfoData({ params: { userId: demoUser.id } }))).not.toContain(
    demoUser.phone,
  )
})
