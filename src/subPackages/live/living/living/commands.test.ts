import { expect, it, vi } from 'vitest'
import { takeMessage, type LiveChatLine } from '@/features/live/room/messages'
import type { Notice } from '@/features/live/room/notices'
import type { RoomMessage } from '@/host/chatRooms'
import { roomCommands, type RoomState } from './commands'

vi.mock('@/common/profile', () => ({ userId: () => '7' }))

const calm: RoomState = {
  isAdmin: false,
  waitBln: false,
  closeBln: false,
  courseBln: false,
  isStopped: false,
}
const leave = () => {}

/** All that these messages change in the room "A". */
function effectsOf(...messages: RoomMessage[]) {
  const room = { ...calm }
  const seen: { notice?: Notice; line?: LiveChatLine; reloads?: true } = {}
  const onLine = (line: LiveChatLine) => (seen.line = line)
  const commands = roomCommands(room, {
    leave,
    notify: (notice) => (seen.notice = notice),
    addLine: onLine,
    getPersonList: () => (seen.reloads = true),
  })
  for (const message of messages) takeMessage(message, 'A', { onLine, commands })
  return { ...Object.fromEntries(Object.entries(room).filter(([, isSet]) => isSet)), ...seen }
}

const speaker = { userId: '7', userNickname: '小满', userLevel: 3 }
const base = { ID: '1', conversationID: 'GROUPA', isRead: false }
const command = (
  description: string,
  data = JSON.stringify({ ...speaker, content: '话' }),
): RoomMessage => ({
  ...base,
  type: 'TIMCustomElem',
  payload: { description, data },
})

const told = { text: '话', confirmText: '我知道了' }
const putOut = { notice: { ...told, act: leave, isFinal: true } }
const shut = {
  isStopped: true,
  notice: { ...told, title: '直播间已被关闭', text: '关闭原因：话', act: leave },
}

it.each<[name: string, concerns: 'all' | 'one', effects: object]>([
  ['CoursePush', 'all', { courseBln: true }],
  ['SuspendLive', 'all', { waitBln: true }],
  ['CloseLive', 'all', { closeBln: true }],
  [
    'EnterLiveRemind',
    'all',
    { line: { ...speaker, userId: expect.any(String), text: '话' }, reloads: true },
  ],
  ['LeaveLiveRemind', 'all', { reloads: true }],
  ['AddAdmin', 'one', { isAdmin: true, notice: told }],
  ['LiveUserBanned', 'one', { notice: told }],
  ['AddBlack', 'one', putOut],
  ['Kickout', 'one', putOut],
  ['WebCloseLive', 'all', shut],
  ['OfficialCloseLive', 'all', shut],
  ['FinshCourse', 'all', {}],
  ['__proto__', 'all', {}],
])('%s concerns %s in its own room', (name, concerns, effects) => {
  const naming = (userId: unknown) =>
    command(name, JSON.stringify({ ...speaker, userId, content: '话' }))
  expect(effectsOf(naming('7'))).toEqual(effects)
  expect(effectsOf(naming(7))).toEqual(effects)
  expect(effectsOf(naming('8'))).toEqual(concerns === 'all' ? effects : {})
  for (const conversationID of ['GROUPB', 'C2CA'])
    expect(effectsOf({ ...command(name), conversationID })).toEqual({})
  for (const broken of ['{', 'null', '']) expect(effectsOf(command(name, broken))).toEqual({})
})

it('ContinueLive ends the wait, and reopens no closed room', () => {
  const names = ['SuspendLive', 'CloseLive', 'ContinueLive']
  expect(effectsOf(...names.map((name) => command(name)))).toEqual({ closeBln: true })
})

it('takes a line only from its own room, and only with a speaker', () => {
  const line: RoomMessage = {
    ...base,
    type: 'TIMTextElem',
    payload: { text: '加油' },
    cloudCustomData: JSON.stringify(speaker),
  }
  expect(effectsOf(line)).toMatchObject({ line: { ...speaker, text: '加油' } })
  expect(
    effectsOf({ ...line, conversationID: 'GROUPB' }, { ...line, cloudCustomData: '?' }),
  ).toEqual({})
})
