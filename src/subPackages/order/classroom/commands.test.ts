// @vitest-environment phone
import { setClient } from '@/api/endpoint'
import { onlineStart, orderKind } from '@/api/order'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { callAs } from '../../../../sandbox/asApp'
import { reset } from '../../../../sandbox/control'
import * as coach from '../../../../sandbox/control/live/classroom'
import { demoUser } from '../../../../sandbox/world/account/accounts'
import { isAttended } from '../../../../sandbox/world/live/classroom'
import { ordersOf } from '../../../../sandbox/world/orders/orders'
import { takeMessage } from '@/features/live/room/messages'
import type { Notice } from '@/features/live/room/notices'
import { device } from '@/host/device'
import { Failure } from '@/host/failure'
import { setStored } from '@/host/storage'
import { usePusher } from '@/host/video/pusher'
import { classroomCommands } from './commands'
import { lessonOf } from './lesson'

beforeEach(() => {
  reset()
  callAs()
  vi.useFakeTimers()
  device.permissions = { camera: 'allowed', microphone: 'allowed' }
  setStored('userInfo', { id: demoUser.id })
})
afterEach(() => vi.useRealTimers())

const settle = () => vi.advanceTimersByTimeAsync(200)

/** The real lesson and pusher in the demo user's room. */
async function classroom(stage: 'ready' | 'running') {
  const order = ordersOf(demoUser.id).find(
    (one) => one.kind === orderKind.online && one.stage === stage,
  )!
  const pusher = usePusher()
  let isPresent = false
  const lesson = lessonOf(order.number, pusher, {
    start: () => (isPresent = true),
    stop: () => (isPresent = false),
  })
  let notice: Notice | undefined
  const leave = () => {}
  const commands = classroomCommands(lesson, { notify: (what) => (notice = what), leave })
  lesson.openVoice()
  await lesson.show()
  await lesson.enter()
  await settle()

  function send(description: string, { userId = demoUser.id, room = 'own' } = {}) {
    const payload = { description, data: JSON.stringify({ userId, content: '原因' }) }
    const message = { ID: '1', conversationID: `GROUP${room}`, payload, isRead: false }
    takeMessage({ ...message, type: 'TIMCustomElem' }, 'own', { commands, onLine() {} })
  }
  async function seen() {
    await settle()
    const { isPlay, evalShow } = lesson.flags
    const pushed = pusher.pushed.value
    return {
      isPlay,
      evalShow,
      counts: lesson.countdown.runs,
      isPresent,
      films: Boolean(pusher.preview.value),
      pushes: pushed && `${pushed.picture}, ${pushed.sound ? 'sound' : 'silent'}`,
      notice: notice && [notice.title, notice.text, notice.act === leave ? 'leaves' : 'stays'],
    }
  }
  return { order, lesson, send, seen }
}

const inClass = {
  isPlay: true,
  evalShow: false,
  counts: true,
  isPresent: true,
  films: true,
  pushes: 'front, sound',
}
const resting = { isPlay: false, counts: false, isPresent: false }
const paused = { ...resting, pushes: 'none, silent' }
const shut = { ...paused, notice: ['直播间已被关闭', '关闭原因：原因', 'leaves'] }

const table: [names: string, change: object][] = [
  ['CoursePush SuspendLive ContinueLive CloseLive constructor', {}],
  ['EnterLiveRemind LeaveLiveRemind UserStartCourse CoachContinueCourse', {}],
  ['AddAdmin LiveUserBanned', { notice: [undefined, '原因', 'stays'] }],
  ['AddBlack Kickout', { notice: [undefined, '原因', 'leaves'] }],
  ['WebCloseLive OfficialCloseLive webCloseOnlineLive', shut],
  ['CoachPauseCourse', paused],
  ['FinshCourse', { ...resting, evalShow: true, films: false, pushes: undefined }],
]

it.each(
  table.flatMap(([names, change]) => names.split(' ').map((name) => [name, change] as const)),
)('acts on %s of its own room only', async (name, change) => {
  const { send, seen } = await classroom('running')
  send(name, { room: 'other' })
  expect(await seen()).toEqual(inClass)
  send(name)
  expect(await seen()).toEqual({ ...inClass, ...change })
})

it('passes over what concerns another user', async () => {
  const { send, seen } = await classroom('running')
  for (const name of ['AddAdmin', 'LiveUserBanned', 'AddBlack', 'Kickout'])
    send(name, { userId: '7' })
  expect(await seen()).toEqual(inClass)
})

it('pushes without a picture before the lesson, until the coach asks for one', async () => {
  const { send, seen } = await classroom('ready')
  expect(await seen()).toMatchObject({ isPlay: false, isPresent: true, pushes: 'none, sound' })
  send('UserStartCourse')
  expect(await seen()).toMatchObject({ isPlay: false, counts: false, pushes: 'front, sound' })
})

it('never switches on what the user has switched off', async () => {
  const { lesson, send, seen } = await classroom('running')
  vi.stubGlobal('fetch', async () => new Response(null, { status: 404 }))
  lesson.closeVoice()
  await lesson.closeCamara()
  for (const name of [
    'CoachPauseCourse',
    'CoachContinueCourse',
    'UserStartCourse',
    'EnterLiveRemind',
  ])
    send(name)
  expect(await seen()).toEqual({ ...inClass, films: false, pushes: 'none, silent' })
})

it('sends no picture while the page is out of sight, also when the lesson goes on meanwhile', async () => {
  const { lesson, send, seen } = await classroom('running')
  lesson.hide()
  send('CoachContinueCourse')
  expect(await seen()).toEqual({ ...inClass, pushes: 'none, sound' })
  await lesson.show()
  expect(await seen()).toEqual(inClass)
})

it('stays paused when the replies to an earlier "go on" come after the pause', async () => {
  const { order, lesson, send, seen } = await classroom('ready')
  coach.goOn(order)
  send('CoachContinueCourse')
  send('CoachPauseCourse')
  expect(await seen()).toMatchObject(paused)

  send('CoachContinueCourse')
  coach.pause(order)
  send('CoachPauseCourse')
  await lesson.show()
  expect(await seen()).toMatchObject(paused)
})

it('sends neither picture nor sound of a paused lesson, also once the user comes back to it', async () => {
  const { order, lesson, send, seen } = await classroom('running')
  coach.pause(order)
  send('CoachPauseCourse')
  lesson.hide()
  await lesson.show()
  expect(await seen()).toMatchObject(paused)
  send('EnterLiveRemind')
  expect(await seen()).toMatchObject(paused)

  lesson.hide()
  coach.goOn(order)
  await lesson.show()
  expect(await seen()).toMatchObject(inClass)
})

it.each([
  ['ready', [coach.goOn], inClass],
  ['running', [coach.pause], paused],
  ['running', [coach.finish], { isPlay: false, evalShow: true, films: false, pushes: undefined }],
  ['running', [coach.pause, coach.goOn], inClass],
] as const)('from %s on it does what it has missed, %#', async (stage, missed, does) => {
  const { order, lesson, seen } = await classroom(stage)
  for (const act of missed) act(order)
  await lesson.enterRoom()
  expect(await seen()).toMatchObject(does)
})

it('pushes as soon as the backend has heard of it', async () => {
  const send = callAs()
  let isLost = false
  setClient(async (call) => {
    if (isLost || call.path !== onlineStart.path) return send(call)
    isLost = true
    throw new Failure('noAnswer', '')
  })
  const { seen } = await classroom('running')
  expect(await seen()).toMatchObject({ isPlay: true, isPresent: false, pushes: undefined })
  await vi.advanceTimersByTimeAsync(5000)
  expect(await seen()).toMatchObject(inClass)
})

it('leaves nothing open when an entry is still under way', async () => {
  const { order, lesson, seen } = await classroom('running')
  await Promise.all([lesson.enter(), lesson.leave()])
  expect(await seen()).toMatchObject({ isPresent: false, films: false, pushes: undefined })
  expect(isAttended(order)).toBe(false)
})
