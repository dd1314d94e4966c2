import dayjs from 'dayjs'
import { beforeEach, describe, expect, it } from 'vitest'
import * as api from '../../../src/api/pairLink'
import { getShareData } from '../../../src/api/sport'
import { outdoorRun, ride, treadmill } from '../../../src/api/sports'
import { answered } from '../../../src/host/failure'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import { giveProfile, leaveSwipes } from '../../control/matching/partners'
import { workOutToday } from '../../control/posters/day'
import { grantRight } from '../../control/rewards/rights'
import { demoUser, register } from '../../world/account/accounts'
import { personNamed } from '../../world/community/people'
import { labelsOf } from '../../world/matching/labels'
import { pairsOf } from '../../world/matching/pairs'
import { kmBetween, reportPosition } from '../../world/matching/whereabouts'
import { workoutsOf } from '../../world/sport/workouts'
import { now } from '../../world/state'

const all = { params: { current: 1, size: 100 } }
const otherPhone = '13900001111'
const idOf = (name: string) => personNamed(name).id
const deck = (cityCode = '310104', uids?: string) =>
  api.pairlinkList({ params: { cityCode, uids } }).then(answered)
const names = async (...query: Parameters<typeof deck>) =>
  (await deck(...query)).items.map(({ userName }) => userName)
const home = () => api.pairlinkInfo().then(answered)

beforeEach(() => {
  reset()
  callAs()
})

describe('the profile', () => {
  const sports = labelsOf('sportsPreference').map(({ id }) => id)

  it.each<[string, Partial<api.PairLinkProfile>, string]>([
    ['no photo', { showPhotoList: [] }, '请上传1-9张照片'],
    ['a photo from elsewhere', { showPhotoList: ['https://a.example/b.png'] }, '照片无效'],
    ['a long introduction', { introduction: '跑'.repeat(101) }, '不能超过100字'],
    ['no sport', { sportsPreference: '' }, '请编辑完整的资料'],
    ['four sports', { sportsPreference: sports.slice(0, 4).join() }, '标签过多'],
    ['a sport twice', { sportsPreference: [sports[0], sports[0]].join() }, '请编辑完整的资料'],
    ['a label of another kind', { sportsLevel: sports[0] }, '请编辑完整的资料'],
    ['no wanted sex', { sexPreference: '' }, '性别'],
  ])('is refused with %s', async (_, change, message) => {
    const own = answered(await api.profileOne())
    await expect(api.profileUpd({ ...own, ...change })).rejects.toThrow(message)
    expect(await api.profileOne()).toEqual(own)
  })

  it('tells from no place where in a square kilometre somebody is', async () => {
    const there = { cityCode: '310104', latitude: 31.1812, longitude: 121.4312 }
    const { account } = register(otherPhone)
    reportPosition(account.id, { ...there, latitude: 31.1788 })
    const distances = async () => {
      const found = []
      for (const latitude of [31.18, 31.184, 31.188]) {
        await api.locationSubmit({ ...there, latitude })
        found.push(kmBetween(demoUser.id, account.id))
      }
      return found
    }
    const before = await distances()
    reportPosition(account.id, there)
    expect(await distances()).toEqual(before)
  })

  it('counts a reader once, as new until the list is read', async () => {
    const before = await home()
    const { account } = register(otherPhone)
    callAs(otherPhone)
    await api.profileOne({ params: { uid: demoUser.id } })
    await api.profileOne({ params: { uid: demoUser.id } })
    callAs()
    await api.profileOne({ params: { uid: demoUser.id } })
    expect(await home()).toMatchObject({
      beLookCount: before.beLookCount + 1,
      unreadBeLookCount: before.unreadBeLookCount + 1,
    })
    const [latest] = answered(await api.lookList(all)).records
    expect(latest).toMatchObject({ lookUid: account.id, timeDifference: '刚刚' })
    expect(await home()).toMatchObject({ unreadBeLookCount: 0, unreadBeLikesCount: 2 })
  })
})

describe('the deck', () => {
  it('leaves out other cities, the swiped, the blocked and the cards held', async () => {
    const [swiped, blocked, held, next] = (await deck()).items
    await api.pairlinkLike({ action: 0, uid: swiped.userId }, once)
    await api.blockUser({ blackUserId: blocked.userId, sourceOperation: 1 })
    expect((await names('310104', held.id))[0]).toBe(next.userName)
    expect(await names('330100')).toEqual(['钱塘阿树', '西湖晨跑团阿南', '柠檬气泡水'])
  })

  it('stores nothing at the limit, which a new day or the right lifts', async () => {
    const like = (name: string) => api.pairlinkLike({ action: 1, uid: idOf(name) }, once)
    leaveSwipes(1)
    expect(await like('陆星河')).toEqual({ canSwipeCount: 0, right: false })
    expect(await like('夏天的风铃')).toEqual({ canSwipeCount: 0, right: false })
    expect(await names()).toContain('夏天的风铃')

    advance(86_400_000)
    expect((await deck()).canSwipeCount).toBe(20)
    leaveSwipes(0)
    grantRight('pair_link')
    expect(await like('夏天的风铃')).toEqual({
      canSwipeCount: 20,
      right: true,
      linkId: expect.any(String),
    })
  })
})

describe('a pair', () => {
  const run = { sportType: 0, sportValue: '5', targetType: 1 } as const
  const days = (linkId: string, date = '') =>
    api.targetList({ params: { linkId, date } }).then(answered)

  it('measures a target by its own day and sport, and ends for both', async () => {
    const other = register(otherPhone).account
    giveProfile(otherPhone)
    expect((await api.pairlinkLike({ action: 1, uid: other.id }, once)).linkId).toBeUndefined()
    callAs(otherPhone)
    const linkId = (await api.pairSuperLike({ action: 1, uid: demoUser.id }, once)).linkId!
    await api.sportTarget({ ...run, pairLinkId: linkId }, once)
    const date = dayjs(now()).format('YYYY-MM-DD')
    const km =
      workOutToday(outdoorRun.projectType, otherPhone).km +
      workOutToday(treadmill.projectType, otherPhone).km
    workOutToday(ride.projectType, otherPhone)
    advance(86_400_000)
    workOutToday(outdoorRun.projectType, otherPhone)

    expect(await days(linkId)).toMatchObject([
      { date, items: [{ sports: [{ userId: other.id, sportMileage: km.toFixed(2) }, {}] }] },
    ])
    expect(await days(linkId, date)).toEqual([])

    await api.pairlinkDel({ id: linkId }, once)
    callAs()
    await expect(days(linkId)).rejects.toThrow('已解除')
    expect((await api.pairSuperLike({ action: 1, uid: other.id }, once)).linkId).toBeUndefined()
  })

  it('ends when one blocks the other', async () => {
    const [{ id, userIds }] = pairsOf(demoUser.id)
    const partner = userIds.find((one) => one !== demoUser.id)!
    await api.blockUser({ blackUserId: partner, sourceOperation: 0 })
    await expect(days(id)).rejects.toThrow('已解除')
  })

  it.each(['', '0', '0.001', '-3', '三', '1e9'])(
    'refuses a target of "%s" km',
    async (sportValue) => {
      const pairLinkId = pairsOf(demoUser.id)[0].id
      await expect(api.sportTarget({ ...run, sportValue, pairLinkId }, once)).rejects.toThrow(
        '目标距离',
      )
    },
  )

  it("names a partner's workouts so that their ways stay closed", async () => {
    const userIds = pairsOf(demoUser.id)[0].userIds.join()
    const sent = { params: { ...all.params, userIds } }
    const theirs = async () =>
      answered(await api.sportList(sent)).records.find(
        ({ userId, projectType }) =>
          userId !== demoUser.id && projectType === outdoorRun.projectType,
      )!
    const { id, sportDistance } = await theirs()
    expect(workoutsOf((await theirs()).userId).map((workout) => workout.id)).not.toContain(id)
    const opened = await getShareData({ params: { recordId: id } })
    expect(opened).toMatchObject({ sportDistance, trackList: [] })
    await api.sportLike({ id }, once)
    expect((await theirs()).isLike).toBe(true)
  })

  it('is closed to everybody else', async () => {
    const [{ id, targets, userIds }] = pairsOf(demoUser.id)
    const records = () => api.sportList({ params: { ...all.params, userIds: userIds.join() } })
    const [record] = answered(await records()).records
    register(otherPhone)
    callAs(otherPhone)
    for (const call of [
      () => api.spacePair({ params: { id } }),
      () => days(id),
      () => api.sportTarget({ ...run, pairLinkId: id }, once),
      () => api.updSportTarget({ ...run, id: targets[0].id }),
      () => api.delSportTarget({ id: targets[0].id }, once),
      () => api.bgUpd({ linkId: id, background: '' }),
      () => api.pairlinkDel({ id }, once),
      () => api.sportLike({ id: record.id }, once),
      records,
    ]) {
      await expect(call()).rejects.toThrow(/不存在|只能查看/)
    }
  })
})
