import { beforeEach, expect, it } from 'vitest'
import { outdoorRun, treadmill } from '../../../src/api/sports'
import '../../api/sport/liveFrames'
import { advance, reset } from '../../control'
import { leavePaused } from '../../control/sport/openWorkout'
import { openLine, takeFrame } from '../../frames'
import { demoUser, register } from '../account/accounts'
import { now } from '../state'
import { figuresOf } from './figures'
import * as open from './openWorkout'
import { addPoints, ensureTerminal, newTrack, serviceId, tidOf } from './trackService'
import { workoutsOf } from './workouts'

const userId = demoUser.id
const minute = 60_000
beforeEach(reset)

function track(sentAt?: number) {
  const terminal = { sid: serviceId, tid: ensureTerminal(userId) }
  return { ...terminal, trid: newTrack(userId, { ...terminal, sentAt }) }
}
/** Points on the way north, each so many metres up it and reached after as many seconds. */
const north = (...metres: number[]) =>
  metres.map((far) => ({ latitude: 31 + far / 111_195, longitude: 121, at: far * 1000 }))

/** A connection, and what it has been told. */
function connect() {
  const heard: unknown[] = []
  const line = openLine((_, data) => heard.push(data))
  const send = (type: string, data: unknown) => takeFrame(JSON.stringify({ type, data }), line)
  return { heard, send }
}

it('counts neither the time nor the way of a pause, nor a point twice', () => {
  const [first, second] = [track(), track()]
  const workout = open.start(userId, outdoorRun.projectType, first)
  addPoints(userId, first, north(0, 200))
  addPoints(userId, first, north(0, 200, 300))
  advance(2 * minute)
  open.pause(userId)
  advance(50 * minute)
  open.resume(userId, second)
  addPoints(userId, second, north(900, 1000))
  advance(20 * minute)
  open.pause(userId)
  // Opened again far away, it goes on in the same track.
  open.resume(userId, second)
  addPoints(userId, second, north(5000, 5100))

  expect(open.pointsSoFar(workout).map(({ pauseFlag }) => pauseFlag)).toEqual([0, 0, 0, 1, 1, 1, 1])
  expect(open.finish(userId)).toMatchObject({ km: 0.5, seconds: 22 * 60 })
  expect(() => open.finish(userId)).toThrow('没有进行中的运动')
})

it.each([
  ['ended', () => undefined],
  ['taken up again', (trid: string) => open.resume(userId, { trid })],
])('counts no hours in which its app had ended, when it is %s', (_, then) => {
  const way = track()
  open.start(userId, outdoorRun.projectType, way)
  advance(10 * minute)
  addPoints(userId, way, [
    { latitude: 31, longitude: 121, at: now() - 10 * minute },
    { latitude: 31.01, longitude: 121, at: now() },
  ])
  advance(5 * 60 * minute)
  then(way.trid)
  expect(open.finish(userId)?.seconds).toBe(600)
})

it('keeps a run of which no point has arrived, by its time and its steps', () => {
  const way = track()
  const workout = open.start(userId, outdoorRun.projectType, { ...way, at: now() - 10 * minute })
  open.countSteps(workout, 1600)
  open.pause(userId, { ...way, at: now() - 2 * minute })
  expect(open.finish(userId)).toMatchObject({ seconds: 8 * 60, km: expect.closeTo(1.5, 0) })
})

it('changes nothing for news of a pause, a start or an end that arrives long after it', () => {
  const [first, second] = [track(), track()]
  const at = (minutes: number) => begunAt + minutes * minute
  const begunAt = now()
  const workout = open.start(userId, outdoorRun.projectType, { ...first, at: begunAt })
  advance(20 * minute)
  open.pause(userId, { ...first, at: at(5) })
  open.resume(userId, { ...second, at: at(7) })
  open.pause(userId, { ...first, at: at(5) })
  expect(workout.stage).toBe('running')
  open.pause(userId, { ...second, at: at(10) })
  open.resume(userId, { ...second, at: at(7) })
  expect(() => open.finish(userId, at(6))).toThrow('运动仍在继续')
  expect(workout.stage).toBe('paused')
  expect(open.secondsOf(workout)).toBe(8 * 60)
})

it.each([
  [0, undefined],
  [undefined, 1e300],
])('believes no clock that no phone has (%s, %s)', (opened, uploaded) => {
  const startedAt = now()
  const way = track(opened)
  open.start(userId, outdoorRun.projectType, way)
  addPoints(userId, way, north(0, 200), uploaded)
  advance(10 * minute)
  open.pause(userId, { ...way, at: now() })
  const record = open.finish(userId)!
  expect(Math.round(record.seconds / 60)).toBe(10)
  expect(Math.abs(record.startedAt - startedAt)).toBeLessThan(minute)
})

it.each([-300, -8, 8, 300])('lasts as long as a phone says that is %i s ahead', (seconds) => {
  const at = () => now() + seconds * 1000
  const workout = open.start(userId, treadmill.projectType, { at: at() })
  advance(10 * minute)
  open.pause(userId, { at: at() })
  advance(10 * minute)
  open.resume(userId, { at: at() })
  advance(10 * minute)
  open.pause(userId, { at: at() })
  expect(open.secondsOf(workout)).toBe(20 * 60)
})

it('drops the points of a track that nobody could have reached', () => {
  const way = track()
  const workout = open.start(userId, outdoorRun.projectType, way)
  const [start, leap, next] = north(0, 100, 200)
  const years = { ...leap, latitude: -31, at: 99 * 365 * 86_400_000 }
  addPoints(userId, way, [start, { ...leap, latitude: 80 }, years, next])
  expect(open.pointsSoFar(workout).map(({ latitude }) => latitude)).toEqual([31, next.latitude])
})

it.each([
  [1, 99],
  [1000, 159],
])('adds up no leaps every %i ms to a way that nobody covers', (ms, metres) => {
  const way = track()
  const leaps = Array.from({ length: 600 }, (_, index) => ({
    latitude: 31 + ((index % 2) * metres) / 111_195,
    longitude: 121,
    at: index * ms,
  }))
  addPoints(userId, way, leaps)
  const { km } = figuresOf(open.effortSoFar(open.start(userId, outdoorRun.projectType, way)))
  expect(km).toBeLessThan((600 * ms * 60) / 1e6 + 0.2)
})

it('holds no more points than a day has seconds, over all its tracks', () => {
  const [first, second] = [track(), track()]
  const workout = open.start(userId, outdoorRun.projectType, first)
  addPoints(userId, first, north(...Array.from({ length: 86_399 }, (_, second) => second)))
  open.resume(userId, second)
  addPoints(userId, second, north(0, 1, 2))
  expect(open.effortSoFar(workout).track).toHaveLength(86_400)
})

it('completes the record of a whole day without holding up everybody else', () => {
  const [way, points] = [track(), north(...Array(43_000).keys())]
  const late = points.splice(1000, 10)
  open.start(userId, outdoorRun.projectType, way)
  addPoints(userId, way, points)
  advance(12 * 60 * minute)
  open.finish(userId)

  function least(run: (point: (typeof late)[0]) => unknown) {
    const times = late.map((point) => {
      const { user } = process.cpuUsage()
      run(point)
      return process.cpuUsage().user - user
    })
    return Math.min(...times)
  }
  // However slow or busy the machine, it writes that many points down in a moment.
  const moment = least(() => JSON.stringify(points))
  const upload = least((point) => open.takePoints(userId, { ...way, points: [point] }))
  expect(upload).toBeLessThan(3.5 * moment)
})

it('ends for whoever asks once more, though their clock was set back', () => {
  open.start(userId, treadmill.projectType)
  const isRefused = (at: number) => expect(() => open.finish(userId, at)).toThrow('运动仍在继续')
  const asked = now() - 10 * minute
  isRefused(asked)
  // The same call, sent again.
  isRefused(asked)
  open.finish(userId, asked + 5000)
  expect(open.openWorkoutOf(userId)).toBeUndefined()
})

it('records a track once, and not again as part of another workout', () => {
  const [way, other] = [track(), track()]
  const start = () => open.start(userId, outdoorRun.projectType, way)
  start()
  expect(start).toThrow('另一次运动')
  addPoints(userId, way, north(0, 200, 400))
  advance(2 * minute)
  expect(open.finish(userId)).toMatchObject({ km: 0.4 })
  expect(start).toThrow('另一次运动')
  open.start(userId, outdoorRun.projectType, other)
  open.pause(userId)
  const isRefused = (at?: number) =>
    expect(() => open.resume(userId, { ...way, at })).toThrow('另一次运动')
  isRefused()
  // News that is refused opens nothing again.
  open.endByItself(userId)
  isRefused(now() + minute)
  expect(open.openWorkoutOf(userId)?.stage).toBe('endedByItself')
})

it('counts no more steps on a treadmill than its time allows', () => {
  const workout = open.start(userId, treadmill.projectType)
  advance(minute)
  connect().send('runningMachine', { userId, tid: ensureTerminal(userId), sumStep: 160 })
  expect(open.stepsOf(workout)).toBe(160)
  const { send } = connect()
  for (let frame = 0; frame < 100; frame++)
    send('runningMachine', { userId, tid: tidOf(userId), sumStep: 999_999 })
  expect(open.stepsOf(workout)).toBeLessThan(500)
  expect(workout.stepLog.length).toBeLessThan(10)
})

it('ends the open workout when another starts, unless that start is refused', () => {
  const before = workoutsOf(userId).length
  const paused = leavePaused()
  expect(() => open.start(userId, outdoorRun.projectType, { trid: '1' })).toThrow()
  expect(open.openWorkoutOf(userId)).toBe(paused)

  open.start(userId, treadmill.projectType)
  expect(workoutsOf(userId)).toHaveLength(before + 1)
  advance(2 * open.longestPause)
  expect(open.openWorkoutOf(userId)?.stage).toBe('running')
  expect(open.finish(userId)).toBeUndefined()
})

it('ends by itself after an hour of pause, says so unasked, and stays named until it is seen', () => {
  const before = workoutsOf(userId).length
  leavePaused()
  const { heard, send } = connect()
  send('track', { userId, tid: tidOf(userId) })
  advance(59 * minute)
  open.pause(userId)
  expect(heard).toMatchObject([{ autoFinishFlag: 0 }])

  advance(minute)
  expect(heard).toMatchObject([{}, { autoFinishFlag: 1, distance: expect.closeTo(3.2, 1) }])
  expect(() => open.resume(userId, track())).toThrow()
  expect(open.openWorkoutOf(userId)).toBeDefined()
  open.acknowledgeEnd(userId)
  expect(open.openWorkoutOf(userId)).toBeUndefined()
  expect(workoutsOf(userId)).toHaveLength(before + 1)
})

it('adds up the steps of a treadmill over a page that counts from 0 again', () => {
  const workout = open.start(userId, treadmill.projectType)
  advance(10 * minute)
  const { heard, send } = connect()
  for (const sumStep of [300, 600, -5, '9', 1e21, 30, 400]) {
    send('runningMachine', { userId, tid: ensureTerminal(userId), sumStep })
  }
  expect(workout.steps).toBe(1000)
  expect(heard.at(-1)).toMatchObject({ distance: figuresOf(open.effortSoFar(workout)).km })
})

it('counts no steps twice that were long on their way, on a line that has been replaced', () => {
  const workout = open.start(userId, treadmill.projectType)
  advance(10 * minute)
  const [unheard, first, second] = [connect(), connect(), connect()]
  const report = ({ send }: typeof first, sumStep: number) =>
    send('runningMachine', { userId, tid: ensureTerminal(userId), sumStep })
  report(first, 300)
  report(second, 340)
  report(first, 310)
  report(unheard, 200)
  report(second, 350)
  expect(workout.steps).toBe(350)
})

it('answers only the frames of the workout itself, and never with positions', () => {
  const { steps } = leavePaused()
  const tid = tidOf(userId)
  const { heard, send } = connect()
  send('reportStep', { userId, tid: 'guessed', sumStep: 50 })
  send('reportStep', { userId, sumStep: 50 })
  send('runningMachine', { userId, sumStep: 50 })
  send('reportStep', { userId: 'nobody', tid, sumStep: 50 })
  send('reportStep', null)
  send('constructor', {})
  expect([heard, open.openWorkoutOf(userId)?.steps]).toEqual([[], steps])

  send('reportStep', { userId, tid, sumStep: 50 })
  expect(heard).toHaveLength(1)
  expect(JSON.stringify(heard)).not.toContain('latitude')
})

it('takes steps on a treadmill only from who knows the terminal', () => {
  const workout = open.start(userId, treadmill.projectType)
  advance(10 * minute)
  const { heard, send } = connect()
  // Told as a reading of long ago, it would shorten the workout to nothing.
  const frame = { userId, sumStep: 1, startTime: workout.startedAt, endTime: workout.startedAt }
  for (const tid of [undefined, 'guessed']) send('runningMachine', { ...frame, tid })
  ensureTerminal(userId)
  send('runningMachine', frame)
  expect([heard, workout.steps, workout.readAt]).toEqual([[], 0, undefined])
})

it("takes no points for somebody else's track", () => {
  const stranger = register('13900002222').account.id
  ensureTerminal(stranger)
  expect(() => addPoints(stranger, track(), north(0))).toThrow()
  expect(() => open.start(stranger, outdoorRun.projectType, track())).toThrow()
})
