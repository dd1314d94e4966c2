// @vitest-environment phone
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { addMotionstate, getGauldFalcon } from '@/api/sport'
import { hike, outdoorRun, ride, treadmill, type Sport } from '@/api/sports'
import { uploadPoints, type PointBatch } from '@/api/track'
import { configureRequests } from '@/config/request'
import { device } from '@/host/device'
import { answered } from '@/host/failure'
import { clearStorage, getStored, setStored } from '@/host/storage'
import { wait } from '@/host/wait'
import '../../../sandbox/api/sport/liveFrames'
import * as control from '../../../sandbox/control'
import { leavePaused } from '../../../sandbox/control/sport/openWorkout'
import { openLine, takeFrame } from '../../../sandbox/frames'
import { sandboxWire } from '../../../sandbox/wire'
import { demoUser, signIn, userWith } from '../../../sandbox/world/account/accounts'
import { finish, openWorkoutOf, secondsOf } from '../../../sandbox/world/sport/openWorkout'
import { serviceId, tidOf } from '../../../sandbox/world/sport/trackService'
import { workoutsOf } from '../../../sandbox/world/sport/workouts'
import { queryLatestPoint, startGather, stopGather } from './gather'
import {
  endAtCut,
  enterPage,
  forgetGathered,
  goOnIn,
  keepTreadmill,
  leavePage,
  sendGathered,
} from './trackService'
import type { Change } from './treadmill'

vi.mock('virtual:pages', () => ({ default: {} }))

/** The backend's socket, without a network. */
class Line {
  static OPEN = 1
  readyState = Line.OPEN
  onopen?: () => void
  onmessage?: (frame: { data: string }) => void
  line = openLine((type, data) => this.onmessage?.({ data: JSON.stringify({ type, data }) }))
  constructor() {
    setTimeout(() => this.onopen?.())
  }
  send(text: string) {
    takeFrame(text, this.line)
  }
  close() {}
}

const minute = 60_000
const startOf = ({ projectType, projectTypeParent }: Sport) =>
  ({ projectType, projectTypeParent, sportType: 0 }) as const
const begins = startOf(outdoorRun)

/** Runs north, so many metres a second. */
async function pass(seconds: number, speed = 0) {
  for (let second = 0; second < seconds; second++) {
    const { latitude, longitude } = device.position
    device.position = { latitude: latitude + speed / 111_195, longitude }
    await vi.advanceTimersByTimeAsync(1000)
  }
}

const workout = () => openWorkoutOf(demoUser.id)!
const workoutIds = () => ({
  ...{ sid: serviceId, tid: tidOf(demoUser.id)! },
  trid: workout().stretches.at(-1)!.trid,
})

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
afterEach(() => {
  hangUp()
  vi.useRealTimers()
})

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

/** Nothing arrives, though the phone goes on saying that it is online. */
const losesAll = () =>
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')))
const isHeard = () => vi.stubGlobal('fetch', sandboxWire)
const refusePoints = (times: number) => () => control.next(uploadPoints, { status: 500, times })

/** Ends the calls that are still under way. */
let hangUp = () => {}
const hushPoints = () => {
  const silence = new Promise<never>((_, fail) => (hangUp = () => fail(new TypeError('Aborted'))))
  vi.stubGlobal('fetch', (...call: Parameters<typeof sandboxWire>) =>
    String(call[0]).includes(uploadPoints.path) ? silence : sandboxWire(...call),
  )
}

/** The first batch fails whenever it comes. */
function refuseFirst() {
  let first: number | undefined
  vi.stubGlobal('fetch', async (...[url, init]: Parameters<typeof sandboxWire>) => {
    const isUpload = String(url).includes(uploadPoints.path)
    const at = isUpload ? (JSON.parse(String(init?.body)) as PointBatch).points[0].at : undefined
    first ??= at
    return at && at === first ? new Response('', { status: 500 }) : sandboxWire(url, init)
  })
}

interface Mishap {
  atStart?: () => void
  /** Half a minute before the last pause, and half a minute after it. */
  beforePause?: () => void
  afterPause?: () => void
  /** What the service has of the three. */
  km?: number
}

it.each<[string, Mishap]>([
  [
    'there is no network until its end',
    { atStart: () => (device.online = false), afterPause: () => (device.online = true) },
  ],
  [
    'the backend is only just back as the network is',
    {
      atStart() {
        device.online = false
        refusePoints(5)()
      },
      afterPause: () => (device.online = true),
    },
  ],
  ['many calls are lost', { atStart: loseCalls }],
  [
    'it is paused in a dead zone, and two uploads fail after it',
    {
      beforePause: losesAll,
      afterPause() {
        isHeard()
        refusePoints(2)()
      },
    },
  ],
  [
    'all of it was in a dead zone',
    {
      atStart: losesAll,
      afterPause() {
        isHeard()
        refusePoints(2)()
      },
    },
  ],
  ['the service of the points alone is away at the pause', { beforePause: refusePoints(12) }],
  [
    'the service of the points alone is busy at the pause',
    { beforePause: () => control.next(uploadPoints, { refuse: '服务繁忙', times: 12 }) },
  ],
  ['its first points are refused for ever', { atStart: refuseFirst, km: 1.2 }],
  ['none of its points can be uploaded', { atStart: refusePoints(1e6), km: 0 }],
  ['the upload of its last points stays without an answer', { beforePause: hushPoints, km: 2.9 }],
])('a run with a pause keeps its time and way when %s', async (_, mishap) => {
  vi.useFakeTimers({ now: Date.now() })
  mishap.atStart?.()
  void startGather(begins)
  await pass(600, 3)
  stopGather({ pauses: true })
  await pass(300, 1)
  void startGather('again')
  await pass(370, 3)
  mishap.beforePause?.()
  await pass(30, 3)
  stopGather({ pauses: true })
  await pass(30)
  mishap.afterPause?.()
  await pass(60)

  expect(workout().stage).toBe('paused')
  await pass(300)
  const sent = sendGathered()
  await pass(15)
  await sent
  expect(Math.abs(secondsOf(workout()) - 1000)).toBeLessThan(20)
  expect(finish(demoUser.id)?.km ?? 0).toBeCloseTo(mishap.km ?? 3, 1)
})

it('a run that goes on after the end of the app counts no rest while its way is being uploaded', async () => {
  vi.useFakeTimers({ now: Date.now() })
  vi.stubGlobal('fetch', async (...call: Parameters<typeof sandboxWire>) => {
    const reply = await sandboxWire(...call)
    if (String(call[0]).includes(uploadPoints.path)) await wait(60_000)
    return reply
  })
  void startGather(begins)
  await pass(100, 3)
  const cut = { at: Date.now(), place: queryLatestPoint() }
  stopGather()
  await pass(50)

  control.next(getGauldFalcon, { status: 500, times: 20 })
  void startGather('again', { waits: true, cut })
  goOnIn(workoutIds())
  await pass(200, 3)
  stopGather({ pauses: true })
  await pass(100)
  expect(Math.abs(secondsOf(workout()) - 300)).toBeLessThan(10)
})

it.each([
  [outdoorRun, 360],
  [hike, 150],
  [ride, 600],
])(
  'of the time without the app, $name counts for as long as the way may take',
  async (sport, metres) => {
    vi.useFakeTimers({ now: Date.now() })
    void startGather(startOf(sport))
    await pass(100, 3)
    const cut = { at: Date.now(), place: queryLatestPoint() }
    stopGather()
    await pass(600, metres / 600)
    void startGather('again', { waits: true, cut })
    goOnIn(workoutIds())
    await pass(100, 3)
    stopGather({ pauses: true })
    await pass(20)
    expect(Math.abs(secondsOf(workout()) - 500)).toBeLessThan(10)
  },
)

it('a run is ended where its app was, though none of its points were taken', async () => {
  vi.useFakeTimers({ now: Date.now() })
  control.next(uploadPoints, { status: 500, times: 1e6 })
  void startGather(begins)
  await pass(300, 3)
  setStored('runningWorkout', { isOutdoors: true, at: Date.now() })
  stopGather()
  await pass(600)

  endAtCut(await getGauldFalcon().then(answered))
  const sent = sendGathered()
  await pass(15)
  await sent
  expect(secondsOf(workout())).toBe(300)
})

it.each([
  ['completes its record', 300, 0.9],
  ['makes its record', 0, 0],
])('a way that arrives after the end of the run %s', async (_, secondsBefore, km) => {
  vi.useFakeTimers({ now: Date.now() })
  void startGather(begins)
  await pass(secondsBefore, 3)
  control.next(uploadPoints, { status: 500, times: 1e6 })
  await pass(300, 3)
  stopGather({ pauses: true })
  await pass(20)
  expect(finish(demoUser.id)?.km ?? 0).toBeCloseTo(km, 1)
  forgetGathered()

  control.next(uploadPoints, { times: 0 })
  await pass(100)
  const [{ km: whole, seconds }] = workoutsOf(demoUser.id)
  expect(whole).toBeCloseTo(km + 0.9, 1)
  expect(seconds).toBe(secondsBefore + 300)
  expect(getStored('unsentPoints')).toBe('')
})

const begunAt = Date.now()
const after = (minutes: number, status: 0 | 1, sumStep: number): Change => ({
  status,
  at: begunAt + minutes * minute,
  sumStep,
})
const { projectType: onTreadmill } = treadmill
const beginsInside = { ...startOf(treadmill), sportType: 1 } as const

it.each([
  ['started and paused', beginsInside, [after(30, 0, 4000)], 30, 4000],
  ['rested', beginsInside, [after(10, 0, 900), after(40, 1, 900), after(45, 0, 1500)], 15, 1500],
  ['went on and paused', undefined, [after(10, 1, 0), after(15, 0, 700)], 25, 700],
])(
  'a closed treadmill has the backend hear that it %s',
  async (_, start, changes, minutes, steps) => {
    const before = start ? 0 : leavePaused({ projectType: onTreadmill, minutes: 20 }).steps
    control.advance(50 * minute)
    enterPage(begunAt)
    keepTreadmill({ begunAt, begins: start, changes })
    await sendGathered()
    expect(openWorkoutOf(demoUser.id)?.stage).toBe(start ? undefined : 'paused')

    // The first try to tell of a pause fails halfway.
    control.next(addMotionstate, { status: 500 })
    leavePage()
    await sendGathered()
    expect(workout()).toMatchObject({
      projectType: onTreadmill,
      stage: 'paused',
      steps: before + steps,
    })
    expect(Math.round(secondsOf(workout()) / 60)).toBe(minutes)
    expect(getStored('unsentPoints')).toBe('')
  },
)
