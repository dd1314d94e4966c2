import dayjs from 'dayjs'
import { beforeEach, describe, expect, it } from 'vitest'
import { accountRemove } from '../../../src/api/account'
import * as api from '../../../src/api/circle'
import {
  collectionsaveOrDelete,
  diaryDati,
  diaryDetail,
  diaryqList,
} from '../../../src/api/community'
import { groupList } from '../../../src/api/message'
import { seenBy } from '../../../src/api/model'
import { answered } from '../../../src/host/failure'
import { chatKind } from '../../../src/host/im/message'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import { settleUp } from '../../control/account/leaving'
import { circleNamed, newMember, othersCircle, ownedCircle } from '../../control/community/circles'
import { write } from '../../control/messages/chat'
import { demoUser, register } from '../../world/account/accounts'
import { lastCodeOf, sendCode } from '../../world/account/smsCodes'
import { circleCategories, type Circle } from '../../world/community/circles'
import { publish } from '../../world/community/posts'
import { groupWith, listMessages } from '../../world/messages/chat'
import { now } from '../../world/state'

const all = { current: 1, size: 500 }
const form: api.CircleForm = {
  subject: '晨泳',
  description: '每天一千米',
  membersNumber: '010',
  groupId: circleCategories[1].id,
  address: '断桥',
  cityCode: '330106',
  latitude: 30.26,
  longitude: 120.15,
  showImg: '',
  isPrivate: '1',
  cipher: '0420',
}

let circle: Circle
let daziId: string
let other: { id: string; phone: string }

const one = async () => answered(await api.getDaziMes({ params: { id: daziId } }))
const ranking = async () => answered(await api.clocklist({ params: { daziId, type: 2 } }))
const activities = async () =>
  answered(await api.activityList({ params: { ...all, daziId } })).records
const posts = async () => answered(await diaryDati({ params: { ...all, daziId } })).records
const chatOf = (userId: string, targetId = daziId) =>
  listMessages(userId, { type: chatKind.group, targetId, sentTime: 0, order: 1, count: 99 })

async function joinAsOther() {
  callAs(other.phone)
  await api.joinDazi({ daziId, cipher: '0420' }, once)
}

beforeEach(async () => {
  reset()
  other = Object.assign(register('13900000002').account, { isRealName: 1 })
  callAs()
  await api.addDazi(form, once)
  circle = ownedCircle()
  daziId = circle.id
  await api.addActivity({ daziId, content: '周六见' }, once)
  await api.daziclock({ daziId }, once)
})

describe('founding', () => {
  it('fills in the cover and the city, and opens a group that follows an edit', async () => {
    const showImg = circleCategories[1].defaultImg
    expect(await one()).toMatchObject({ showImg, cityName: '杭州市', membersNumber: 10 })
    await api.upd({ ...form, id: daziId, showImg, subject: '夜泳', isPrivate: '0' })
    expect(await one()).toMatchObject({ isPrivate: '0', cipher: '', groupChat: daziId })
    expect(await groupList([daziId])).toMatchObject([{ name: '夜泳', memberCount: 1 }])
  })

  it.each([
    [{ subject: ' ' }, '主题'],
    [{ subject: '账户通知' }, '冒充'],
    [{ description: '长'.repeat(301) }, '主题描述'],
    [{ membersNumber: 201 }, '圈友人数'],
    [{ membersNumber: 1 }, '不能少于'],
    [{ groupId: '1' }, '分类'],
    [{ cityCode: '' }, '位置'],
    [{ cipher: '' }, '密码'],
    [{ showImg: 'https://example.com/a.png' }, '图片'],
  ])('refuses %o', async (fault, words) => {
    newMember(circle)
    await expect(api.upd({ ...form, ...fault, id: daziId })).rejects.toThrow(words)
  })
})

it('lets in only a proved name with the right code, while there is room', async () => {
  const join = (cipher: string) => api.joinDazi({ daziId, cipher }, once)
  callAs(register('13900000003').account.phone)
  await expect(join('0420')).rejects.toThrow('实名')
  await expect(api.addDazi(form, once)).rejects.toThrow('实名')
  callAs(other.phone)
  await expect(join('420')).rejects.toThrow('密码错误')
  circle.mostMembers = 1
  await expect(join('0420')).rejects.toThrow('已满')
  circle.mostMembers = 3
  await join('0420')
  await expect(join('0420')).rejects.toThrow('已加入')
})

describe('rights', () => {
  it.each([
    { who: 'a visitor', inside: false, become: () => undefined },
    { who: 'a member', inside: true, become: joinAsOther },
    {
      who: 'a removed member',
      inside: false,
      async become() {
        await joinAsOther()
        callAs()
        await api.removeDazi({ daziId, userIds: [other.id] })
      },
    },
    {
      who: 'somebody who left',
      inside: false,
      become: () => joinAsOther().then(() => api.outDazi({ daziId }, once)),
    },
  ])('of $who', async ({ inside, become }) => {
    await become()
    write('text', '集合啦', { from: demoUser.id, group: daziId })
    callAs(other.phone)

    const lists = [await posts(), await activities(), await ranking(), chatOf(other.id)]
    expect([...lists, await groupList([daziId])].map(({ length }) => length > 0)).toEqual(
      Array(5).fill(inside),
    )
    const told = [
      await one(),
      await api.getDaziMyList({ params: all }),
      await diaryqList({ params: { ...all, type: 3, groupId: '', cityCode: '' } }),
    ]
    expect(JSON.stringify(told)).not.toMatch(/"cipher"|phone/i)

    const { id } = circle.activities[0]
    for (const attempt of [
      () => api.upd({ ...form, id: daziId }),
      () => api.removeDazi({ daziId, userIds: [demoUser.id] }),
      () => api.transfer({ daziId, recipientId: other.id }, once),
      () => api.dissolutionDazi({ daziId }, once),
      () => api.addActivity({ daziId, content: '我来' }, once),
      () => api.updActivity({ id, content: '我来' }),
      () => api.delActivity({ id }, once),
    ])
      await expect(attempt()).rejects.toThrow(/圈主|活动/)
    if (!inside) await expect(api.daziclock({ daziId }, once)).rejects.toThrow('未加入')
  })

  it('keep a circle from losing its owner', async () => {
    await expect(api.outDazi({ daziId }, once)).rejects.toThrow('转让')
    await expect(api.removeDazi({ daziId, userIds: [demoUser.id] })).rejects.toThrow('圈主')
    await expect(api.transfer({ daziId, recipientId: other.id }, once)).rejects.toThrow('不在圈子')
  })

  it('move with a hand-over, while an activity stays its writer’s', async () => {
    await joinAsOther()
    callAs()
    await api.transfer({ daziId, recipientId: other.id }, once)
    expect(await one()).not.toHaveProperty('cipher')
    expect(await activities()).toMatchObject([{ own: true }])
    callAs(other.phone)
    expect(await one()).toMatchObject({ cipher: '0420', membersAddNumber: 2 })
    await expect(api.delActivity({ id: circle.activities[0].id }, once)).rejects.toThrow('自己')

    await api.dissolutionDazi({ daziId }, once)
    await expect(one()).rejects.toThrow('不存在')
    expect(await groupList([daziId])).toEqual([])
  })
})

it('shows the members’ posts as visible as they are elsewhere', async () => {
  const hidden = publish(demoUser.id, { visibility: seenBy.followers })
  const shared = await api.diaryDazi({ daziId }, once)
  expect(shared).toMatchObject({ category: 3, list: circle.pictures })
  await joinAsOther()
  const seen = await posts()
  expect(seen[0].id).toBe(shared.id)
  expect(seen.filter(({ id, issuedId }) => id === hidden.id || issuedId !== demoUser.id)).toEqual(
    [],
  )
})

it('counts one clock-in a day, and ranks the month', async () => {
  advance(dayjs(now()).endOf('month').diff(now()) + 1000)
  expect(await ranking()).toEqual([])
  await api.daziclock({ daziId }, once)
  await joinAsOther()
  await api.daziclock({ daziId }, once)
  await api.outDazi({ daziId }, once)
  await joinAsOther()
  await expect(api.daziclock({ daziId }, once)).rejects.toThrow('已经打过卡')

  advance(24 * 3_600_000)
  expect(await one()).toMatchObject({ isClock: 0 })
  await api.daziclock({ daziId }, once)
  expect(await ranking()).toMatchObject([
    { userId: other.id, count: 2 },
    { userId: demoUser.id, count: 1 },
  ])
})

it('doesn’t hand a newcomer what was said before', async () => {
  reset()
  const { id } = othersCircle()
  const newcomer = newMember(circleNamed('滨江夜跑小分队'))
  expect(chatOf(newcomer.id, id)).toEqual([])
  expect(chatOf(demoUser.id, id)).not.toEqual([])
})

it('ends with its owner’s account, and so does its chat', async () => {
  await joinAsOther()
  callAs()
  const { phone } = demoUser
  settleUp()
  await accountRemove({ uuid: sendCode(phone), code: lastCodeOf(phone)! }, once)
  callAs(other.phone)
  await expect(one()).rejects.toThrow('该圈子不存在')
  expect(groupWith(daziId)?.members).not.toContain(other.id)
})

it('tells who collected a post', async () => {
  const { id } = await api.diaryDazi({ daziId }, once)
  const detail = () => diaryDetail({ params: { id } })
  await collectionsaveOrDelete({ params: { category: 1, type: 1, diaryId: id } })
  expect(await detail()).toMatchObject({ isCollected: true, collectNum: 1 })
  callAs(other.phone)
  expect(await detail()).toMatchObject({ isCollected: false, collectNum: 1 })
})
