import { beforeEach, expect, it } from 'vitest'
import * as api from '../../../src/api/driftNotes'
import { female } from '../../../src/api/model'
import { blockUser } from '../../../src/api/pairLink'
import { userOffline, userOnline } from '../../../src/api/userBars'
import { answered } from '../../../src/host/failure'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import { pickUp } from '../../control/notes/pool'
import { grantRight } from '../../control/rewards/rights'
import { register, remove, userWith } from '../../world/account/accounts'
import { listMessages, send } from '../../world/messages/chat'
import { leftFor } from '../../world/notes/allowance'
import { adrift } from '../../world/notes/pool'
import { isDoneToday } from '../../world/rewards/tasks'

const [ann, ben, eve] = ['13900000001', '13900000002', '13900000003']
const plain = { txtMsg: '你好', imgMsg: '', audioMsg: null, audioDuration: null }
const anybody = { ageMin: 18, ageMax: 50, sex: '', cityCode: '' }

const throwOne = (more = {}) =>
  api.sendMsg({ ...plain, cityCode: '310104', pushMoodNote: false, ...more }, once)
const take = async () => (await api.takeMsg({}, once)).item
const rows = async () => answered(await api.getList({ params: { current: 1, size: 50 } })).records

/** Ann throws, Ben picks up. The calls go on as Ben's. */
async function meet() {
  callAs(ann)
  await throwOne()
  callAs(ben)
  return (await take())!
}

const syncOf = (takeId: string, groupChat: string) => ({
  ...{ txtMsg: '不在聊天里的话', imgMsg: '', audioMsg: '', audioDuration: '' },
  ...{ videoMsg: '', videoDuration: '', cityCode: '', takeId, groupChat },
})

beforeEach(() => {
  reset()
  for (const phone of [ann, ben, eve]) register(phone).account.sex = female
})

it('gives a note to one other user, before the strangers’ notes', async () => {
  callAs(ann)
  await throwOne()
  expect(isDoneToday(userWith(ann).id, 'driftNote')).toBe(true)
  expect((await take())?.userName).toBe('山野阿青')
  callAs(ben)
  expect((await take())?.userId).toBe(userWith(ann).id)
  callAs(eve)
  expect((await take())?.userName).toBe('山野阿青')
})

it.each([
  [{ cityCode: '310100' }, true],
  [{ cityCode: '330100' }, false],
  [{ sex: '2' }, true],
  [{ sex: '1' }, false],
  [{ ageMin: 19 }, true],
  [{ ageMax: 30 }, false],
])('the filter %j finds the demo user’s note: %s', async (filter, isFound) => {
  callAs()
  await throwOne()
  callAs(ben)
  await api.updFilter({ ...anybody, ...filter })
  expect((await take())?.userId === userWith().id).toBe(isFound)
})

it.each([
  [ann, ben],
  [ben, ann],
])('keeps two apart when %s has blocked %s', async (one, other) => {
  callAs(one)
  await blockUser({ blackUserId: userWith(other).id, sourceOperation: 0 })
  expect((await meet()).userId).not.toBe(userWith(ann).id)
})

it('makes one group with the note in it, for the two alone', async () => {
  const { id } = await meet()
  const { groupChat } = await api.ddGroup({ id })
  callAs(ann)
  expect(await api.ddGroup({ id })).toEqual({ groupChat, userId: userWith(ben).id })
  const chat = { type: 2, targetId: groupChat, sentTime: Infinity, order: 0, count: 9 } as const
  expect(listMessages(userWith(ben).id, chat)).toMatchObject([
    { text: '你好', senderUserId: userWith(ann).id },
  ])

  callAs(eve)
  const calls = [
    () => api.ddGroup({ id }),
    () => api.ddDel({ id }),
    () => api.ddRead({ params: { takeId: id } }),
    () => api.ddlatestMsg(syncOf(id, groupChat)),
  ]
  for (const call of calls) await expect(call()).rejects.toThrow('不在了')
})

it('replaces the whole summary by what the chat says, and follows the partner’s presence', async () => {
  const { id } = await meet()
  const { groupChat } = await api.ddGroup({ id })
  const picture = { conversationType: 2, targetId: groupChat, messageType: 4 } as const
  send(userWith(ben).id, { ...picture, remote: '/a.jpg' })
  await api.ddlatestMsg(syncOf(id, groupChat))
  await userOnline({ cityCode: '' })
  callAs(ann)
  expect(await rows()).toMatchObject([
    { txt: '', txtMsg: '', imgMsg: '/a.jpg', read: false, userLine: 'user_on_line' },
  ])
  await userOffline()
  callAs(ben)
  expect(await rows()).toMatchObject([{ read: true, userLine: 'user_off_line' }])
  remove(userWith(ann))
  expect(await rows()).toEqual([])
})

it('lets nobody who is blocked write into the list', async () => {
  const { id } = await meet()
  const { groupChat } = await api.ddGroup({ id })
  const text = { conversationType: 2, targetId: groupChat, messageType: 2 } as const
  send(userWith(ben).id, { ...text, text: '在吗' })
  callAs(ann)
  await blockUser({ blackUserId: userWith(ben).id, sourceOperation: 0 })
  callAs(ben)
  await expect(api.ddlatestMsg(syncOf(id, groupChat))).rejects.toThrow('未送达')
  callAs(ann)
  expect(await rows()).toMatchObject([{ txtMsg: '你好' }])
})

it('counts each kind by itself and by the day', async () => {
  callAs(ann)
  for (let thrown = 0; thrown < 50; thrown++) await throwOne()
  expect(await throwOne()).toEqual({ needRight: true })
  expect(adrift()).toHaveLength(50)
  expect(leftFor(userWith(ann), 'take')).toBe(50)
  grantRight('dong_dong', ann)
  expect(leftFor(userWith(ann), 'throw')).toBe(50)
  advance(24 * 3_600_000)
  expect(leftFor(userWith(ann), 'throw')).toBe(100)
})

it.each([
  [{ txtMsg: ' ' }, '请输入'],
  [{ txtMsg: '字'.repeat(101) }, '100'],
  [{ imgMsg: 'https://elsewhere.example/a.jpg' }, '附件无效'],
])('refuses the note %j', async (note, reason) => {
  callAs(ann)
  await expect(throwOne(note)).rejects.toThrow(reason)
})

it('lets a stranger pick up the user’s note by the hand', async () => {
  callAs(ann)
  await throwOne()
  const userName = pickUp(ann)
  expect(await rows()).toMatchObject([{ userName, read: false }])
  expect(adrift()).toEqual([])
})
