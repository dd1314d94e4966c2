import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { getLiveStreamingApi } from '../../../src/api/community'
import * as api from '../../../src/api/live'
import { answered } from '../../../src/host/failure'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import * as hand from '../../control/live/room'
import { openLine, takeFrame } from '../../frames'
import { demoUser, register } from '../../world/account/accounts'
import { classesOnAir } from '../../world/live/classes'
import { gifts } from '../../world/live/gifts'
import { audienceOf } from '../../world/live/room'
import { admission, onRoomMessages } from '../../world/messages/chatRooms'
import { noticesOf } from '../../world/messages/notices'
import { grantCoins } from '../../world/wallet/coins'

let heard: string[]
beforeEach(() => {
  reset()
  callAs()
  heard = []
  onRoomMessages((_, { payload }) => heard.push(payload.description ?? payload.text!))
})
afterEach(() => vi.useRealTimers())

const listOf = (ahead = 0) =>
  api
    .getLiveList({ params: { queryDate: dayjs().add(ahead, 'day').format('YYYY-MM-DD') } })
    .then(answered)

function room() {
  const live = hand.watchedBy()
  return { live, liveId: live.id, groupId: live.groupId, coachUserId: live.coach.id }
}

function otherUser() {
  const { account } = register('13900002222')
  account.isRealName = 1
  return account
}

it.each(['2027-03-01 00:00:20', '2027-03-02 19:10', '2027-03-06 23:59'])(
  'at %s has a class on air, a replay of today and one to reserve',
  async (time) => {
    vi.setSystemTime(new Date(time))
    reset()
    callAs()
    const { livingList, list } = await listOf()
    expect(livingList.map(({ status }) => status)).toEqual([2, 2])
    expect(await getLiveStreamingApi()).toBe(2)
    expect(list[0]).toMatchObject({ status: 4, playback: expect.stringMatching(/mp4$/) })
    expect(list.filter(({ status }) => status === 2)).toEqual([])
    expect((await listOf(6)).list.some(({ isAppoint }) => isAppoint)).toBe(true)
  },
)

it('puts a reserved class on air at its time, reminds the user, and keeps its replay', async () => {
  const { liveId, estimateTime, theme } = (await listOf(1)).list.find(({ isAppoint }) => isAppoint)!
  await expect(api.liveUser({ liveId })).rejects.toThrow('还未开始')
  await api.makeLive({ liveId })
  advance(dayjs(estimateTime).diff() + 1000)
  expect(await api.liveInfo({ params: { liveId } })).toMatchObject({ status: 2 })
  expect(noticesOf(demoUser.id)[0].text).toContain(theme)
  await expect(api.makeLive({ liveId })).rejects.toThrow('无法预约')
  advance(3_600_000)
  expect((await listOf(1)).list.find((one) => one.liveId === liveId)?.status).toBe(4)
})

it('announces only a change of who is there', async () => {
  const { liveId } = room()
  for (const call of [api.leaveUser, api.liveUser, api.liveUser, api.leaveUser, api.leaveUser])
    await call({ liveId })
  expect(heard).toEqual(['EnterLiveRemind', 'LeaveLiveRemind'])
})

it('keeps a viewer while frames come, and seats nobody for a frame', async () => {
  const { live, liveId } = room()
  const stranger = otherUser().id
  await api.liveUser({ liveId })
  const wait = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000)
  wait(50)
  for (const userId of [demoUser.id, stranger]) {
    const frame = { data: { liveId, userId, status: 1 }, type: 'watchLiveUserStatus' }
    takeFrame(
      JSON.stringify(frame),
      openLine(() => undefined),
    )
  }
  wait(50)
  expect(audienceOf(live)).toContain(demoUser.id)
  expect(audienceOf(live)).not.toContain(stranger)
  wait(20)
  expect(audienceOf(live)).not.toContain(demoUser.id)
})

it('lets the audience talk while a user watches, until it is silenced', async () => {
  await api.liveUser({ liveId: room().liveId })
  advance(20_000)
  expect(heard.length).toBeGreaterThan(4)
  hand.silence()
  heard = []
  advance(20_000)
  expect(heard).toEqual([])
})

it('takes a gift at its price, raises the level and ranks it in that class only', async () => {
  const user = otherUser()
  callAs(user.phone)
  const [here, elsewhere] = classesOnAir()
  const give = (name: string) =>
    api.giveGift({
      params: { liveId: here.id, giftId: gifts.find((gift) => gift.name === name)!.id },
      ...once,
    })
  const place = async (liveId: string) =>
    (await api.getPerson({ params: { liveId } }).then(answered)).currentUser
  grantCoins(user.id, 300)
  await expect(give('玫瑰')).rejects.toThrow('不在直播间')
  await api.liveUser({ liveId: here.id })
  await give('皇冠')
  await give('冠军奖杯')
  await expect(give('玫瑰')).rejects.toThrow('余额不足')
  expect(await api.getUserR()).toEqual({
    euro: 2,
    level: 4,
    nextLevel: 5,
    difference: 202,
    levelDifference: 32,
  })
  expect(await place(here.id)).toMatchObject({ rankNumber: 2, totalEuro: 298, userLevel: 4 })
  expect((await place(elsewhere.id)).totalEuro).toBe(0)

  grantCoins(user.id, 40_000)
  for (let count = 0; count < 23; count++) await give('火箭')
  expect(await api.getUserR()).toMatchObject({ level: 10, nextLevel: 10 })
})

it('lets only the administrator mute, black-list and lift either', async () => {
  const { live, liveId, groupId, coachUserId } = room()
  const { id: userId, phone } = otherUser()
  const target = { liveId, groupId, userId }
  const tools = {
    mute: () => api.disMsg(target),
    block: () => api.addBlack(target),
    unmute: () => api.cancelMsg(target),
    unblock: () => api.cancelBlack({ coachUserId, userId }),
    muted: () => api.getMsg({ params: { liveId } }),
    blocked: () => api.getBlack({ params: { coachUserId } }),
  }
  // Another coach's room gives no right here.
  hand.appoint(classesOnAir()[1], demoUser.id)
  for (const tool of Object.values(tools)) await expect(tool()).rejects.toThrow('管理员')
  hand.appoint(live, demoUser.id)

  /** After the administrator has used the tool, the other viewer enters and speaks. */
  async function after(tool: () => Promise<unknown>) {
    callAs()
    await tool()
    callAs(phone)
    await api.liveUser({ liveId })
    await api.sendMsg({ liveId, groupId, content: '在吗' }, once)
  }
  await expect(after(tools.mute)).rejects.toThrow('禁言')
  await after(tools.unmute)
  await expect(after(tools.block)).rejects.toThrow('拉黑')
  expect(admission(groupId, userId)).toContain('拉黑')
  await after(tools.unblock)
  expect(heard.filter((text) => text === '在吗')).toHaveLength(2)
  await expect(
    api.sendMsg({ liveId, groupId: classesOnAir()[1].groupId, content: '嗨' }, once),
  ).rejects.toThrow('有误')
})
