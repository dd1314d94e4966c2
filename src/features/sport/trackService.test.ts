// @vitest-environment phone
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { addMotionstate } from '@/api/sport'
import { outdoorRun, treadmill } from '@/api/sports'
import { uploadPoints } from '@/api/track'
import { configureRequests } from '@/config/request'
import { device } from '@/host/device'
import { clearStorage, getStored, setStored } from '@/host/storage'
import '../../../sandbox/api/sport/liveFrames'
import * as control from '../../../sandbox/control'
import { leavePaused } from '../../../sandbox/control/sport/openWorkout'
import { takeFrame } from '../../../sandbox/frames'
import { sandboxWire } from '../../../sandbox/wire'
import { demoUser, signIn, userWith } from '../../../sandbox/world/account/accounts'
import { finish, openWorkoutOf, secondsOf } from '../../../sandbox/world/sport/openWorkout'
import { startGather, stopGather } from './gather'
import { keepTreadmill, leaveTreadmill, sendGathered } from './trackService'
import type { Change } from './treadmill'

vi.mock('virtual:pages', () => ({ default: {} }))

/** The backend's socket, without a network. */
class Line {
  static OPEN = 1
  readyState = Line.OPEN
  onopen?: () => void
  onmessage?: (frame: { data: string }) => void
  constructor() {
    setTimeout(() => this.onopen?.())
  }
  send(text: string) {
    const send = (type: string, data: unknown) =>
      this.onmessage?.({ data: JSON.stringify({ type, data }) })
    takeFrame(text, { send, onClose: () => undefined })
  }
  close() {}
}

const minute = 60_000
const workout = () => openWorkoutOf(demoUser.id)!

beforeEach(async () => {
  vi.stubGlobal('fetch', sandboxWire)
  vi.stubGlobal('WebSocket', Line)
  vi.spyOn(console, 'error').mockReturnValue()
  setActivePinia(createPinia())
  configureRequests()
  control.reset()
  await clearStorage()
  setStored('userInfo', userWith())
  setStored('token', signIn(userWith()))
  Object.assign(device, { permissions: { location: 'allowed' }, online: true })
})
afterEach(() => vi.useRealTimers())

/** In turn on their way there and on their way back. */
function loseCalls() {
  let calls = 0
  vi.stubGlobal('fetch', async (...call: Parameters<typeof sandboxWire>) => {
    const fate = calls++ % 7
    const reply = fate === 1 ? undefined : await sandboxWire(...call)
    if (!reply || fate === 4) throw new TypeError('Failed to fetch')
    return reply
  })
}

it.each<[string, () => void, number]>([
  ['there is no network until its end', () => (device.online = false), 3],
  [
    'the backend is only just back as the network is',
    () => {
      device.online = false
      control.next(uploadPoints, { status: 500, times: 5 })
    },
    3,
  ],
  ['many calls are lost', loseCalls, 3],
  [
    'its points can’t be uploaded',
    () => control.next(uploadPoints, { status: 500, times: 999 }),
    0,
  ],
])('a run with a pause keeps its time and way when %s', async (_, happens, km) => {
  vi.useFakeTimers({ now: Date.now() })
  async function pass(seconds: number, speed = 0) {
    for (let second = 0; second < seconds; second++) {
      const { latitude, longitude } = device.position
      device.position = { latitude: latitude + speed / 111_195, longitude }
      await vi.advanceTimersByTimeAsync(1000)
    }
  }
  happens()
  const { projectType, projectTypeParent } = outdoorRun
  void startGather({ projectType, projectTypeParent, sportType: 0 })
  await pass(600, 3)
  stopGather({ pauses: true })
  await pass(300, 1)
  void startGather('again')
  await pass(400, 3)
  stopGather({ pauses: true })
  await pass(300)

  device.online = true
  await pass(60)
  expect(workout().stage).toBe('paused')
  expect(Math.abs(secondsOf(workout()) - 1000)).toBeLessThan(20)
  expect(finish(demoUser.id)?.km ?? 0).toBeCloseTo(km, 1)
})

const begunAt = Date.now()
const after = (minutes: number, status: 0 | 1, sumStep: number): Change => ({
  status,
  at: begunAt + minutes * minute,
  sumStep,
})
const { projectType, projectTypeParent } = treadmill
const begins = { projectType, projectTypeParent, sportType: 1 } as const

it.each([
  ['started and paused', begins, [after(30, 0, 4000)], 30, 4000],
  ['rested', begins, [after(10, 0, 900), after(40, 1, 900), after(45, 0, 1500)], 15, 1500],
  ['went on and paused', undefined, [after(10, 1, 0), after(15, 0, 700)], 25, 700],
])(
  'a closed treadmill has the backend hear that it %s',
  async (_, start, changes, minutes, steps) => {
    const before = start ? 0 : leavePaused({ projectType, minutes: 20 }).steps
    control.advance(50 * minute)
    keepTreadmill({ begunAt, begins: start, changes })
    await sendGathered()
    expect(openWorkoutOf(demoUser.id)?.stage).toBe(start ? undefined : 'paused')

    // The first try to tell of a pause fails halfway.
    control.next(addMotionstate, { status: 500 })
    leaveTreadmill()
    await sendGathered()
    expect(workout()).toMatchObject({ projectType, stage: 'paused', steps: before + steps })
    expect(Math.round(secondsOf(workout()) / 60)).toBe(minutes)
    expect(getStored('unsentPoints')).toBe('')
  },
)
