// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { messageKind, chatKind } from '@/host/im/message'
import { setStored } from '@/host/storage'
import {
  getCardTitle,
  getMsgType,
  normalizeMessage,
  otherSide,
  type ChatPeople,
  type ImMessage,
} from './messages'

const me = { userId: '1', name: '我' }
const coach = { userId: '2', name: '教练' }
setStored('userInfo', { id: '1', name: '我', avatar: 'me.png' })

const json = JSON.stringify
const message = (fields: object) =>
  ({
    conversationType: chatKind.private,
    messageType: messageKind.text,
    senderUserId: '2',
    targetId: '2',
    ...fields,
  }) as ImMessage

/** What the app itself writes: the user block names the other side, never the sender. */
const written = message({
  senderUserId: '1',
  userInfo: { userId: '2', extra: json({ senderUser: me, targetUser: coach }) },
})

it.each<[string, ImMessage, ChatPeople, string | undefined]>([
  ['the user block', written, {}, '我'],
  ['the card', message({ extra: json({ senderUser: json(coach) }) }), {}, '教练'],
  ['the expansion', message({ expansion: { senderUser: json(coach) } }), {}, '教练'],
  [
    'the user block before the card',
    message({ userInfo: { extra: json({ senderUser: me }) }, extra: json({ senderUser: coach }) }),
    {},
    '我',
  ],
  ['the other side of the page', message({}), { friend: { name: '对方' } }, '对方'],
  ['the stored user', message({ senderUserId: '1', userInfo: { extra: 'no JSON' } }), {}, '我'],
  [
    'the members of the group',
    message({ conversationType: 2 }),
    { members: [{ userId: '2', name: '群友' }] },
    '群友',
  ],
  ['nobody', message({ conversationType: 2 }), {}, undefined],
])('finds who wrote a message: %s', (_, given, people, name) => {
  expect(normalizeMessage(given, people).userInfo.extra.senderUser?.name).toBe(name)
})

it('names the other side of a conversation', () => {
  const toMe = { senderUser: coach, targetUser: me }
  expect(otherSide(written)?.name).toBe('教练')
  expect(otherSide(message({ userInfo: { extra: json(toMe) } }))?.name).toBe('教练')
  // The backend's data wins over the user block, where it names anybody.
  const runner = { userId: '3', name: '跑友' }
  expect(otherSide({ ...written, expansion: { senderUser: json(runner) } })?.name).toBe('跑友')
  expect(otherSide({ ...written, expansion: { type: 'x' } })?.name).toBe('教练')
})

it('tells cards from texts, by the card or by the expansion', () => {
  const card = { type: 'PreClassFitnessInfoCard', card: '健身信息' }
  const read = [{ extra: json(card) }, { expansion: card }, { extra: '{ not a card' }].map(
    (fields) => normalizeMessage(message(fields)),
  )
  expect(read.map(getMsgType)).toEqual([card.type, card.type, ''])
  expect(read.map(getCardTitle)).toEqual(['健身信息', '健身信息', '课前健身信息'])
})

it('reads tips, and content that stands elsewhere', () => {
  expect(
    normalizeMessage(message({ messageType: 0, rawData: '{"message":"你好"}' })),
  ).toMatchObject({ rawData: { message: '你好' } })
  expect(normalizeMessage(message({ payload: { text: '你好' } })).text).toBe('你好')
  const voice = { messageType: undefined, type: 3, content: { voiceUrl: 'a.mp3', duration: 2400 } }
  expect(normalizeMessage(message(voice))).toMatchObject({
    messageType: 3,
    remote: 'a.mp3',
    duration: 2400,
  })
})
