// @vitest-environment phone
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { soundStatus } from '@/api/common'
import * as control from '../../sandbox/control'
import * as lessons from '../../sandbox/control/orders/lessons'
import { uploads } from '../../sandbox/storage'
import { sandboxWire } from '../../sandbox/wire'
import { signIn, userWith } from '../../sandbox/world/account/accounts'
import { chanceOf, newLocks, runsOf } from '../../tools/stories'

// Lessons by chance, on a line that comes and goes, with a backend that is slow or busy, ends and
// sleeps of the app, a second tab and sign-outs: the microphone is open in a lesson only, and what it
// heard there is handed in once and whole. RUNS=1-200 looks further.
// In the last one, the line goes just after the app was opened again.
const runs = [...runsOf('1-24'), 744]

let chance = chanceOf(1)

/** In seconds, as all times here. Each is a word of ten digits in the sound. */
const now = () => Math.floor(Date.now() / 1000)

// What is heard

/** Each start of the app has its own number. What an earlier one was at has ended with it. */
let run = 0

/** The microphones that were opened, each with the start of the app that did. */
let tracks: { run: number; isLive: boolean }[] = []
const isHeard = () => tracks.some((track) => track.isLive && track.run === run)

async function getUserMedia() {
  const track = { run, isLive: true, stop: () => void (track.isLive = false) }
  tracks.push(track)
  return { getTracks: () => [track] }
}

/** It hears the number of each second. */
const recorders = new Set<Recorder>()
class Recorder {
  state = 'inactive'
  run = run
  heard: number[] = []
  ondataavailable = (_: { data: Blob }) => undefined
  onstop = () => undefined
  private timer?: ReturnType<typeof setInterval>
  start(length: number) {
    this.state = 'recording'
    recorders.add(this)
    this.timer = setInterval(() => this.tell(), length)
  }
  stop() {
    if (this.run !== run) return
    clearInterval(this.timer)
    recorders.delete(this)
    this.state = 'inactive'
    this.tell()
    this.onstop()
  }
  private tell() {
    this.ondataavailable({ data: new Blob(this.heard.splice(0).map(String)) })
  }
}
const hear = (second: number) =>
  recorders.forEach(({ run: its, heard }) => its === run && heard.push(second))

vi.mock('@/host/recorder/wav', () => ({
  wavHeader: () => '',
  withLength: async (file: Blob) => file,
  toSamples: async (recorded: Blob, _: unknown, surplus: number) =>
    recorded.slice(0, Math.max(0, recorded.size - 10 * Math.ceil(surplus / 1000))),
}))

// The tabs load some code late, when the module of another one is the newest.
const failures = vi.hoisted((): { module?: Promise<object> } => ({}))
vi.mock('@/host/failure', (load) => (failures.module ??= load<object>()))

// The phone

/** What is kept outlives the app. */
function newCaches() {
  const shelves = new Map<string, Map<string, Blob>>()
  const bare = (address: string) => address.split('?')[0]
  return {
    delete: async (name: string) => shelves.delete(name),
    async open(name: string) {
      if (!shelves.has(name)) shelves.set(name, new Map())
      const shelf = shelves.get(name)!
      const found = (address: string, { ignoreSearch = false } = {}) =>
        [...shelf.keys()].filter((key) =>
          ignoreSearch ? bare(key) === bare(address) : key === address,
        )
      return {
        keys: async () => [...shelf.keys()].map((key) => ({ url: `https://phone${key}` })),
        put: async (key: string, file: Response) => void shelf.set(key, await file.blob()),
        matchAll: async (...which: Parameters<typeof found>) =>
          found(...which).map((key) => new Response(shelf.get(key))),
        delete: async (...which: Parameters<typeof found>) =>
          found(...which).forEach((key) => shelf.delete(key)),
      }
    },
  }
}

// The backend

interface Lesson {
  order: string
  start: number
  planned: number
  /** It may last longer than planned, or be over before. */
  end: number
  /** When the app first heard of it, last asked and heard of it, and heard that it is over. */
  knownAt: number
  namedAt: number
  toldOver: number
}
let held: Lesson[] = []

let line = { isSlow: false, isBusy: false, isSilent: false }

const later = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * 1000))

function connect() {
  const its = run
  const never = new Promise<never>(() => undefined)
  vi.stubGlobal('fetch', async (...call: Parameters<typeof sandboxWire>) => {
    const askedAt = now()
    const isQuestion = String(call[0]).includes(soundStatus.path)
    if (its !== run) return never
    // A file of the phone itself
    if (String(call[0]).startsWith('blob:')) return sandboxWire(...call)
    if (line.isSlow) await later(chance(0, 12))
    if (line.isSilent) {
      await later(10)
      throw new TypeError('Silent')
    }
    if (line.isBusy) return Response.json({ code: 500, msg: '服务繁忙' })
    // Of ten calls one doesn't arrive, and of another the reply.
    const fate = chance(1, 10)
    const running = held.filter(({ start, end }) => start <= now() && now() < end)
    const reply = fate === 1 ? undefined : await sandboxWire(...call)
    if (its !== run) return never
    if (!reply || fate === 2) throw new TypeError('Failed to fetch')
    if (!isQuestion || reply.status !== 200) return reply
    for (const lesson of held) {
      if (running.includes(lesson)) {
        lesson.knownAt = Math.min(lesson.knownAt, now())
        lesson.namedAt = Math.max(lesson.namedAt, askedAt)
      } else if (lesson.end <= askedAt) lesson.toldOver = Math.min(lesson.toldOver, now())
    }
    return Response.json({ code: 200, data: running.map(({ order }) => order) })
  })
}

// The app

async function openTab() {
  vi.resetModules()
  const [{ configureRequests }, { device }, storage, recording, mp3] = await Promise.all([
    import('@/config/request'),
    import('@/host/device'),
    import('@/host/storage'),
    import('./recording'),
    import('./mp3'),
    import('./upload'),
    import('@/host/recorder'),
  ])
  setActivePinia(createPinia())
  configureRequests()
  Object.assign(device, { permissions: { microphone: 'allowed' }, permissionAnswer: 'allow' })
  const begin = () => {
    mp3.listenOrderMethods()
    if (storage.getStored('token')) recording.getSoundList(1)
  }
  return { device, storage, recording, begin }
}
let tabs: Awaited<ReturnType<typeof openTab>>[] = []

async function startApp(platform: 'ios' | 'android', count: number) {
  vi.stubGlobal('navigator', {
    userAgent: '',
    mediaDevices: { getUserMedia },
    locks: newLocks(),
  })
  connect()
  tabs = []
  while (tabs.length < count) tabs.push(await openTab())
  for (const { device, begin } of tabs) {
    device.platform = platform
    begin()
  }
}

const breathe = setImmediate

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-01-31T08:00+08:00') })
  vi.spyOn(console, 'error').mockReturnValue()
  vi.stubGlobal('MediaRecorder', Recorder)
  vi.stubGlobal('caches', newCaches())
  control.reset()
  localStorage.clear()
  line = { isSlow: false, isBusy: false, isSilent: false }
  held = []
  tracks = []
})
afterEach(() => {
  run++
  recorders.clear()
  vi.useRealTimers()
})

/** Until when a lesson may be heard, as far as the app can know. */
const longest = ({ planned, namedAt, toldOver }: Lesson) =>
  Math.min(Math.max(planned, namedAt + 60) + 3, toldOver + 60)

const stored = (path: string) =>
  (
    Buffer.from(uploads().get(path.replace('/storage/', ''))!.body)
      .toString()
      .match(/.{10}/g) ?? []
  ).map(Number)

it.each(runs)(
  'nobody is heard but in a lesson, and all of that is handed in: run %i',
  async (seed) => {
    chance = chanceOf(seed)
    const platform = seed % 2 ? 'android' : 'ios'
    const count = seed % 4 === 3 ? 2 : 1
    const log: string[] = []
    /** The seconds in which the app ran, for a user who has agreed. */
    const ran = new Set<number>()
    let breaks = 0
    let wokeAt = -Infinity

    async function pass(seconds: number) {
      for (let second = 0; second < seconds; second++) {
        hear(now())
        if (tabs[0].storage.getStored('isVideo')) ran.add(now())
        await vi.advanceTimersByTimeAsync(1000)
        await new Promise((resolve) => breathe(resolve))
        // Who wakes needs a moment.
        if (!isHeard() || now() < wokeAt + 4) continue
        const isRight = held.some((lesson) => lesson.start <= now() && now() <= longest(lesson))
        expect(isRight, `${log.join()} at ${now() - held[0].start} ${JSON.stringify(held)}`).toBe(
          true,
        )
      }
    }

    function begin() {
      const minutes = chance(10, 60)
      const order = lessons.start({ minutes })
      const [start, planned] = [now(), now() + minutes * 60]
      const end = [planned, planned, planned + chance(1, 1200), start + chance(60, minutes * 60)]
      held.push({
        ...{ order, start, planned, end: end[chance(0, 3)] },
        ...{ knownAt: Infinity, namedAt: -Infinity, toldOver: Infinity },
      })
      tabs[0].storage.setStored('isVideo', true)
    }
    const isRunning = () => held.some(({ end }) => now() < end)

    function logIn() {
      const user = userWith()
      for (const { storage } of tabs) {
        storage.setStored('userInfo', user as never)
        storage.setStored('token', signIn(user))
      }
      tellTabs()
    }
    const tellTabs = () => dispatchEvent(new StorageEvent('storage', { key: null }))

    await startApp(platform, count)
    logIn()
    tabs.forEach(({ recording }) => recording.getSoundList(1))
    begin()
    await pass(chance(15, 60))

    async function turn(what: keyof typeof line) {
      line[what] = !line[what]
      await pass(chance(0, 30))
    }
    const moves = {
      rest: () => pass(chance(5, 1500)),
      async network() {
        const online = !tabs[0].device.online
        tabs.forEach(({ device }) => (device.online = online))
        await pass(chance(0, 30))
      },
      silence: () => turn('isSilent'),
      slow: () => turn('isSlow'),
      busy: () => turn('isBusy'),
      async lesson() {
        if (!isRunning() && tabs[0].storage.getStored('token')) begin()
        await pass(chance(0, 30))
      },
      /** The app's timers rest, the clock doesn't; some phones go on listening. */
      async sleep() {
        const listens = chance(0, 1)
        const wakes = now() + chance(10, 5000)
        if (listens) for (let second = now(); second < wakes; second++) hear(second)
        vi.setSystemTime(wakes * 1000)
        control.advance(0)
        breaks++
        wokeAt = wakes
        await pass(5)
      },
      async kill() {
        run++
        recorders.clear()
        const opensAt = now() + chance(2, 3000)
        await vi.advanceTimersByTimeAsync(0)
        vi.clearAllTimers()
        vi.setSystemTime(opensAt * 1000)
        control.advance(0)
        const { online } = tabs[0].device
        await startApp(platform, count)
        tabs.forEach(({ device }) => (device.online = online))
        breaks++
        await pass(5)
      },
      async signOut() {
        const [{ storage, recording }] = tabs
        if (storage.getStored('token')) {
          void recording.endRecordings()
          await pass(5)
          await storage.clearStorage()
          tellTabs()
          await pass(3)
          expect(isHeard(), log.join()).toBe(false)
        } else {
          logIn()
          tabs.forEach((tab) => tab.recording.getSoundList(1))
        }
        breaks++
        await pass(chance(0, 30))
      },
    }
    const names = Object.keys(moves) as (keyof typeof moves)[]
    for (let left = chance(5, 14); left; left--) {
      const name = names[chance(0, names.length - 1)]
      log.push(name)
      await moves[name]()
    }

    line = { isSlow: false, isBusy: false, isSilent: false }
    tabs.forEach(({ device }) => (device.online = true))
    if (!tabs[0].storage.getStored('token')) await moves.signOut()
    while (isRunning()) await pass(60)
    await pass(120)
    // What another tab had left is found by the next start.
    await moves.kill()
    const shelf = await caches.open('kept')
    for (let tries = 0; tries < 20 && (await shelf.keys()).length; tries++) await pass(30)
    expect(await shelf.keys(), log.join()).toEqual([])

    expect(isHeard()).toBe(false)
    for (const lesson of held) {
      const { order, start, planned, knownAt, end } = lesson
      const pieces = lessons.recording(order)
      const heard = pieces.flatMap(({ path }) => stored(path))
      const told = `${log.join()} ${JSON.stringify(lesson)}`
      for (const second of heard) {
        expect(second, told).toBeGreaterThanOrEqual(start)
        expect(second, told).toBeLessThanOrEqual(longest(lesson))
      }
      const times = new Map<number, number>()
      for (const second of heard) times.set(second, (times.get(second) ?? 0) + 1)
      expect(Math.max(0, ...times.values()), told).toBeLessThanOrEqual(count)
      const missing = [...ran].filter(
        (second) => second >= knownAt && second < Math.min(end, planned) && !times.has(second),
      )
      expect(missing.length, told).toBeLessThan(30 + breaks * 30)
    }
  },
)
