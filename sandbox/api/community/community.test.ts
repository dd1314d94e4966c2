import { beforeEach, describe, expect, it } from 'vitest'
import * as api from '../../../src/api/community'
import { seenBy } from '../../../src/api/model'
import { callAs, once } from '../../asApp'
import { reset } from '../../control'
import { demoUser, register, remove } from '../../world/account/accounts'
import { commentsReceivedBy } from '../../world/community/comments'
import { followState } from '../../world/community/follows'
import { likesReceivedBy } from '../../world/community/likes'
import { publish } from '../../world/community/posts'

const all = { current: 1, size: 500 }
const demo = demoUser.phone

function verified(phone: string) {
  const { account } = register(phone)
  account.isRealName = 1
  return account
}

async function feed(type: 0 | 1 | 2, cityCode = '') {
  const reply = await api.diarySquareList({ params: { ...all, type, cityCode, groupId: '' } })
  return reply ? reply.records : []
}

async function threads(diaryId: string) {
  const reply = await api.commentList({ params: { ...all, diaryId } })
  return reply ? reply.records : []
}

const like = (diaryId: string, category: 0 | 1 = 1) =>
  api.likeInsert({ params: { category, type: 1, diaryId } })
const say = (diaryId: string, content: string) =>
  api.commentSave({ diaryId, isParent: 0, content }, once)

beforeEach(reset)

describe('visibility', () => {
  it.each([
    { visibility: seenBy.everyone, follows: false, seen: true },
    { visibility: seenBy.followers, follows: false, seen: false },
    { visibility: seenBy.followers, follows: true, seen: true },
    { visibility: seenBy.author, follows: true, seen: false },
  ] as const)('holds on every way to a post: %o', async ({ visibility, follows, seen }) => {
    const { id } = publish(demoUser.id, { content: '悄悄话', cityCode: '310104' })
    callAs(demo)
    await say(id, '补充一句')
    const [own] = await threads(id)
    await api.diaryVisibility({ id, visibility })

    callAs(verified('13900000001').phone)
    if (follows) await api.followerSave({ beFollowersId: demoUser.id }, once)
    const homepage = await api.diaryList({ params: { ...all, issuedId: demoUser.id } })
    const lists = [await feed(0), await feed(2, '310101'), homepage ? homepage.records : []]
    const byId = await Promise.allSettled([
      api.diaryDetail({ params: { id } }),
      api.queryByDiaryId({ params: { diaryId: id } }),
      threads(id),
      like(id),
      like(own.id, 0),
      say(id, '看到了'),
    ])
    expect([
      ...lists.map((posts) => posts.some((post) => post.id === id)),
      ...byId.map(({ status }) => status === 'fulfilled'),
    ]).toEqual(Array(9).fill(seen))
  })
})

it('lets only the author change a post, and only the writer or the author remove a comment', async () => {
  const { id } = publish(demoUser.id, { content: '打卡' })
  callAs(verified('13900000001').phone)
  await say(id, '真棒')
  const [comment] = await threads(id)
  await expect(api.diaryRemove({ id }, once)).rejects.toThrow('自己的动态')
  await expect(api.diaryPin({ id }, once)).rejects.toThrow('自己的动态')
  await expect(api.diaryVisibility({ id, visibility: seenBy.author })).rejects.toThrow('自己的动态')

  callAs(verified('13900000002').phone)
  await expect(api.removeOne({ id: comment.id }, once)).rejects.toThrow('自己的评论')
  const thread = { commentedItemId: comment.id, mainCommentId: comment.id }
  await api.commentSave({ diaryId: id, isParent: 1, content: '同意', ...thread }, once)

  callAs(demo)
  await api.removeOne({ id: comment.id }, once)
  expect(await api.diaryDetail({ params: { id } })).toMatchObject({ commentNum: 0 })
})

it('tells the author of a like once, and a reply to the one who was answered', async () => {
  const [author, reader] = [verified('13900000001'), verified('13900000002')]
  const { id } = publish(author.id, { content: '打卡' })
  callAs(reader.phone)
  await like(id)
  await like(id)
  await say(id, '真棒')
  const [comment] = await threads(id)
  callAs(author.phone)
  await like(id)
  const thread = { commentedItemId: comment.id, mainCommentId: comment.id }
  await api.commentSave({ diaryId: id, isParent: 1, content: '谢谢', ...thread }, once)

  const received = (userId: string) => commentsReceivedBy(userId).map((one) => one.comment.content)
  expect(likesReceivedBy(author.id)).toMatchObject([{ like: { userId: reader.id, read: false } }])
  expect([received(author.id), received(reader.id)]).toEqual([['真棒'], ['谢谢']])

  remove(reader)
  expect(await api.diaryDetail({ params: { id } })).toMatchObject({ likeNum: 1, commentNum: 0 })
})

it('toggles the follow of whoever is signed in', async () => {
  const other = verified('13900000001')
  const states = [followState(demoUser.id, other.id)]
  for (const [phone, beFollowersId] of [
    [other.phone, demoUser.id],
    [demo, other.id],
    [other.phone, demoUser.id],
  ]) {
    callAs(phone)
    await api.followerSave({ beFollowersId, followersId: 'somebody else' }, once)
    states.push(followState(demoUser.id, other.id))
  }
  expect(states).toEqual([1, 2, 3, 4])
  await expect(api.followerSave({ beFollowersId: other.id }, once)).rejects.toThrow('不能关注自己')
})

it('lists the newest first, and in a city all of its districts', async () => {
  callAs(demo)
  const times = (await feed(0)).map(({ releaseTime }) => releaseTime)
  expect(times).toEqual([...times].sort().reverse())
  const inHangzhou = await feed(2, '330110')
  expect(new Set(inHangzhou.map(({ cityName }) => cityName))).toEqual(new Set(['杭州市']))
  expect(await feed(2, '')).toEqual([])
})
