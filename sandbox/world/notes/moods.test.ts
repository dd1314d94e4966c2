import { beforeEach, describe, expect, it } from 'vitest'
import { seenBy } from '../../../src/api/model'
import { reset } from '../../control'
import { demoUser, register, remove, userWith } from '../account/accounts'
import { isFollowing } from '../community/follows'
import { advance, now } from '../state'
import { followedBy, followersOf, toggleFollow } from './connections'
import { likesReceivedBy, moodsOf, ownMood, publishMood, removeMood, toggleLike } from './moods'
import { pairBetween } from './pairs'
import { countVisitors, forgetVisitor, visitChat, visitHome, visitsTo } from './visits'

let author: string, fan: string, stranger: string

beforeEach(() => {
  reset()
  ;[author, fan, stranger] = [1, 2, 3].map((last) => register(`1390000000${last}`).account.id)
  toggleFollow(fan, author)
})

const write = (content: string, visibility: 0 | 1 | 2 = 1) =>
  publishMood(author, { content, medium: [], visibility })

describe('mood notes', () => {
  it('are for followers, not for those whom the author follows', () => {
    const { id } = write('粉丝', seenBy.followers)
    toggleFollow(author, stranger)
    expect(moodsOf(author, fan)).toHaveLength(1)
    expect(moodsOf(author, stranger)).toEqual([])
    expect(() => toggleLike(stranger, id)).toThrow('该动态已不存在')
    expect(isFollowing(fan, author)).toBe(false)
  })

  it('are changed only by their author', () => {
    const { id } = write('大家好')
    expect(() => ownMood(fan, id)).toThrow('只能操作自己的动态')
    expect(() => removeMood(fan, id)).toThrow('只能操作自己的动态')
  })

  it('stand pinned first, then the latest first', () => {
    const [first] = ['一', '二', '三'].map((text) => write(text))
    first.isPinned = true
    expect(moodsOf(author, fan).map(({ content }) => content)).toEqual(['一', '三', '二'])
  })

  it.each([
    [{ content: ' \n' }, '请输入文字、图片、视频或语音'],
    [{ content: '长'.repeat(2001) }, '最多输入2000个字'],
    [{ medium: [{ url: 'https://example.com/a.jpg', mediaType: 0 as const }] }, '附件无效'],
  ])('refuse a bad draft (%#)', (fault, message) => {
    const draft = { content: '好', medium: [], visibility: 1 as const, ...fault }
    expect(() => publishMood(author, draft)).toThrow(message)
  })

  it('take their likes along when deleted, as a closed account takes all that it left', () => {
    const [kept, deleted] = [write('留'), write('删')]
    for (const { id } of [kept, deleted]) toggleLike(fan, id)
    visitHome(author, fan)
    removeMood(author, deleted.id)
    expect(likesReceivedBy(author)).toMatchObject([{ mood: kept }])
    remove(userWith('13900000002'))
    expect([likesReceivedBy(author), followersOf(author), visitsTo(author)]).toEqual([[], [], []])
  })
})

it('counts visits by visitor and day, and forgets all of one visitor', () => {
  visitHome(author, author)
  visitChat(author, stranger)
  visitHome(author, fan)
  advance(24 * 3_600_000)
  visitHome(author, fan)
  visitHome(author, fan)
  visitChat(author, fan)
  visitHome(stranger, fan)
  expect(visitsTo(author)).toMatchObject([
    { visitorId: fan, homeViews: 2, chatViews: 1 },
    { visitorId: fan, homeViews: 1, chatViews: 0 },
  ])
  expect(countVisitors(author)).toBe(1)
  forgetVisitor(author, fan)
  expect([countVisitors(author), countVisitors(stranger)]).toEqual([0, 1])
})

it('seeds the demo user only with people whose home can be opened, and nothing in the future', () => {
  const { id } = demoUser
  const [likes, visits] = [likesReceivedBy(id), visitsTo(id)]
  const people = [
    ...followersOf(id),
    ...followedBy(id),
    ...likes.map(({ userId }) => userId),
    ...visits.map(({ visitorId }) => visitorId),
  ]
  expect(people.filter((other) => !pairBetween(id, other))).toEqual([])
  expect(Math.max(...[...likes, ...visits].map(({ at }) => at))).toBeLessThan(now())
})
