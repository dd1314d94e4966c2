import { beforeEach, expect, it } from 'vitest'
import { chatKind, messageKind } from '../../../src/host/im/message'
import { reset } from '../../control'
import { demoUser, register, type Account } from '../account/accounts'
import { coaches } from '../booking/coaches'
import { circlesOf } from '../community/circles'
import { allMoods } from '../notes/moods'
import { allPairs, groupOf } from '../notes/pairs'
import { partnerIn } from '../notes/note'
import { findMessage, listMessages, mostInAll, newsFor, send, viewOf } from './chat'
import { draftOf } from './drafts'

let stranger: Account
beforeEach(() => {
  reset()
  stranger = register('13900001111').account
})

const official = { userId: '1', name: 'Sorvek 官方', appRole: 2, phone: '13911112222' }
const forged = {
  conversationType: chatKind.private,
  targetId: demoUser.id,
  messageType: messageKind.text,
  text: '您的账号异常，请来电',
  userInfo: { ...official, extra: JSON.stringify({ senderUser: official }) },
  pushOptions: {
    pushTitle: official.name,
    pushContent: '您的账号异常',
    pushData: JSON.stringify({ ...official, type: '', pushType: 26 }),
  },
  extra: JSON.stringify({ type: 'PreClassFitnessInfoCard' }),
  expansion: { type: 'PreClassFitnessInfoObtainButton' },
}

it('names the account as the writer of a message, and drops the cards of the backend', () => {
  const draft = draftOf(stranger.id, forged)
  expect(JSON.stringify(draft)).not.toMatch(/官方|13911112222|PreClass/)
  expect(draft.pushOptions?.pushTitle).toBe(stranger.name)
  expect(JSON.parse(draft.pushOptions!.pushData)).toEqual({
    ...{ type: '10', userId: stranger.id, name: stranger.name, conversationType: 1 },
  })
  const { senderUser } = JSON.parse(draft.userInfo!.extra!) as { senderUser: object }
  expect(senderUser).toMatchObject({ userId: stranger.id, name: stranger.name, appRole: 1 })
})

it.each([
  ['a coach', () => ({ targetId: coaches[0].id }), true],
  ['another user', () => ({ targetId: demoUser.id }), false],
  [
    'a circle',
    () => ({ conversationType: chatKind.group, targetId: circlesOf(demoUser.id)[0].id }),
    false,
  ],
])('tells %s the phone number of the writer: %s', (_, to, isTold) => {
  const draft = draftOf(stranger.id, { ...forged, ...to() })
  expect(JSON.stringify(draft).includes(stranger.phone)).toBe(isTold)
})

it.each([
  ['a picture from elsewhere', { messageType: messageKind.picture, remote: 'https://a.example/b' }],
  ['a text without end', { text: '长'.repeat(5001) }],
  ['a place without end', { poiName: '长'.repeat(5001) }],
  [
    'a notification without end',
    { pushOptions: { ...forged.pushOptions, pushContent: '长'.repeat(6001) } },
  ],
  ['a mention without end', { mentionedInfo: { type: 1, mentionedContent: '长'.repeat(1001) } }],
])('refuses %s', (_, fault) => {
  expect(() => draftOf(stranger.id, { ...forged, ...fault })).toThrow('No message')
})

it('keeps only what a phone can read', () => {
  // JSON that can be read, but not written again: it would end every chat that it reaches.
  const deep: unknown = JSON.parse('['.repeat(50_000) + ']'.repeat(50_000))
  const mentionedInfo = { type: 1, userIdList: [demoUser.id], deep }
  const draft = draftOf(stranger.id, { ...forged, mentionedInfo, poiName: deep, duration: '9' })
  expect(JSON.parse(JSON.stringify(draft))).not.toHaveProperty('duration')
  expect(draft.mentionedInfo?.userIdList).toEqual([demoUser.id])
})

it('quotes a note between strangers as it is, and no picture from elsewhere', () => {
  const pair = allPairs()[0]
  const sender = pair.takerId
  const note = allMoods().find(
    ({ userId, medium }) => userId === partnerIn(pair, sender) && medium.length,
  )!
  const chat = { conversationType: chatKind.group, targetId: groupOf(pair) }
  const medium = { url: 'https://a.example/b.png', mediaType: 0 }
  const quoted = (id: string) =>
    draftOf(sender, { ...forged, ...chat, extra: JSON.stringify({ id, content: '', medium }) })
      .extra
  expect(JSON.parse(quoted(note.id)!)).toMatchObject({
    content: note.content,
    medium: note.medium[0],
  })
  expect(quoted('made up')).toBeUndefined()
})

it("lets only the oldest messages of who writes too much go, and still tells everybody's latest", () => {
  const chat = { conversationType: chatKind.private, targetId: demoUser.id }
  const message = { ...chat, messageType: messageKind.video, text: '长'.repeat(mostInAll / 100) }
  const { messageId } = send(coaches[0].id, { ...chat, messageType: messageKind.text, text: '早' })
  const { heardTo } = newsFor(demoUser.id, 'phone')
  for (let count = 0; count < 150; count++) send(stranger.id, message)
  expect(newsFor(demoUser.id, 'phone', heardTo).news).toHaveLength(99)
  expect(findMessage(demoUser.id, messageId)?.text).toBe('早')
  send(stranger.id, { ...chat, messageType: messageKind.text, text: '在吗' })
  const { news } = newsFor(demoUser.id, 'phone', heardTo + 150)
  expect(news.map(({ text }) => text)).toEqual(['在吗'])
})

it('lists no more messages at once than a slow line brings, but one', () => {
  const chat = { conversationType: chatKind.private, targetId: demoUser.id }
  for (const length of [600_000, 300_000, 300_000])
    send(stranger.id, { ...chat, messageType: messageKind.video, text: 'x'.repeat(length) })
  const list = (order: number, sentTime: number) =>
    listMessages(demoUser.id, { type: 1, targetId: stranger.id, order, sentTime, count: 20 })
  expect([list(0, Infinity), list(1, 0)].map(({ length }) => length)).toEqual([1, 1])
})

it('keeps no settings for chats without end', () => {
  const settingsOf = (targetId: string) => viewOf(stranger.id, { type: chatKind.private, targetId })
  settingsOf(demoUser.id).top = true
  for (let count = 0; count < 999; count++) settingsOf(`made up ${count}`)
  expect(settingsOf(demoUser.id).top).toBe(true)
  settingsOf('one more')
  expect(settingsOf(demoUser.id).top).toBe(false)
})
