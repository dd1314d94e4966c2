// @vitest-environment phone
import { AsyncLocalStorage } from 'node:async_hooks'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp, watch } from 'vue'
import { isOpen, ride, treadmill } from '@/api/sports'
import '../../../sandbox/api/sport/liveFrames'
import * as control from '../../../sandbox/control'
import { leavePaused } from '../../../sandbox/control/sport/openWorkout'
import { openLine, takeFrame } from '../../../sandbox/frames'
import { sandboxWire } from '../../../sandbox/wire'
import { demoUser, register, signIn, userWith } from '../../../sandbox/world/account/accounts'
import { finish, openWorkoutOf } from '../../../sandbox/world/sport/openWorkout'
import { chanceOf, newLocks, runsOf, wait } from '../../../tools/stories'

vi.mock('virtual:pages', () => ({ default: {} }))

// Workouts by chance, with pauses, ends of the app, poor fixes, a backend that is slow or busy, and a
// network that comes and goes: their records must tell what happened. RUNS=1-200 looks further.
const runs = runsOf('1-10')

let chance = chanceOf(1)
let chanceOfLine = chance

/** The backend takes its time, or refuses everything for now. */
let backend = { isSlow: false, isBusy: false }

/** One of the browser's: nothing goes on in it once it is closed, nor while it sleeps. */
interface Tab {
  isClosed?: true
  sleep?: Promise<void>
}
/** Whose turn it is. All that a tab has begun goes on in it. */
const tabs = new AsyncLocalStorage<Tab | undefined>()

function goOn(tab: Tab | undefined, run: () => void) {
  if (tab?.sleep) void tab.sleep.then(() => goOn(tab, run))
  else if (!tab?.isClosed) tabs.run(tab, run)
}
const untilAwake = (tab = tabs.getStore()) => new Promise<void>((resolve) => goOn(tab, resolve))

function followTimers() {
  for (const kind of ['Timeout', 'Interval'] as const) {
    const [start, clear] = [globalThis[`set${kind}`], globalThis[`clear${kind}`]]
    const waiting = new Set<unknown>()
    const startInTab = (run: () => void, ms?: number) => {
      const tab = tabs.getStore()
      const timer = start(() => {
        if (tab?.isClosed) clear(timer)
        // However long a tab sleeps, each is due once.
        if (waiting.has(timer)) return
        waiting.add(timer)
        goOn(tab, () => waiting.delete(timer) && run())
      }, ms)
      return timer
    }
    const clearInTab = (timer?: ReturnType<typeof start>) => {
      waiting.delete(timer)
      clear(timer)
    }
    Object.assign(globalThis, { [`set${kind}`]: startInTab, [`clear${kind}`]: clearInTab })
  }
}

/** The browser starts, without a tab. */
function startBrowser() {
  vi.stubGlobal('fetch', async (...call: Parameters<typeof sandboxWire>) => {
    if (backend.isSlow) await wait(chance(0, 12_000))
    if (backend.isBusy) return new Response(JSON.stringify({ code: 500, msg: '服务繁忙' }))
    // Of ten calls one doesn't arrive, and of another the reply.
    const fate = chance(1, 10)
    const reply = fate === 1 ? undefined : await tabs.exit(() => sandboxWire(...call))
    await untilAwake()
    if (!reply || fate === 2) throw new TypeError('Failed to fetch')
    return reply
  })
  vi.stubGlobal(
    'WebSocket',
    class {
      static OPEN = 1
      readyState = 0
      onopen?: () => void
      onmessage?: (frame: { data: string }) => void
      tab = tabs.getStore()
      line = openLine((type, data) =>
        goOn(this.tab, () => this.onmessage?.({ data: JSON.stringify({ type, data }) })),
      )
      constructor() {
        setTimeout(() => {
          this.readyState = 1
          this.onopen?.()
        })
      }
      arrived = Promise.resolve()
      /** What has left the phone arrives in its order, also after the end of its tab. */
      send(text: string) {
        tabs.exit(() => {
          this.arrived = this.arrived.then(async () => {
            if (backend.isSlow) await wait(chanceOfLine(0, 5000))
            takeFrame(text, this.line)
          })
        })
      }
      close() {}
    },
  )
  const locks = newLocks(() => tabs.getStore())
  Object.defineProperty(navigator, 'locks', { value: locks, configurable: true })
}

const pages = {
  async outdoors() {
    const [{ useOutdoorWorkout }, { useRoute }] = await Promise.all([
      import('./RealTime/useOutdoorWorkout'),
      import('./RealTime/useRoute'),
    ])
    return () => useOutdoorWorkout(useRoute())
  },
  treadmill: async () => (await import('./RealTreadmill/useTreadmillWorkout')).useTreadmillWorkout,
}
type Kind = keyof typeof pages
const kinds = Object.keys(pages) as Kind[]

/** The app starts in a tab of its own, with what is stored on the phone. */
async function startApp(kind: Kind) {
  const tab: Tab = {}
  const inTab = <Result>(run: () => Result) => tabs.run(tab, run)
  return { tab, inTab, ...(await inTab(() => load(kind))) }
}

async function load(kind: Kind) {
  vi.resetModules()
  const [{ configureRequests }, { device }, storage, { pageKey }, service, usePage] =
    await Promise.all([
      import('@/config/request'),
      import('@/host/device'),
      import('@/host/storage'),
      import('@/host/pages'),
      import('@/features/sport/trackService'),
      pages[kind](),
    ])
  setActivePinia(createPinia())
  configureRequests()
  Object.assign(device, { permissions: { location: 'allowed' }, permissionAnswer: 'allow' })
  return { device, storage, service, open }

  function open(resumes: boolean) {
    let page!: ReturnType<typeof usePage>
    const app = createApp({
      setup() {
        page = usePage()
        return () => null
      },
    })
    const handlers: { unload?: Set<() => void> } = {}
    app.provide(pageKey, { handlers, above: new Set(), query: {} } as never)
    app.mount(document.createElement('div'))
    page.begin(resumes)
    const close = () => handlers.unload?.forEach((tell) => tell())
    return { ...page, close }
  }
}

let app: Awaited<ReturnType<typeof startApp>>
/** Whoever has one looks at the home tab there. */
let secondTab: typeof app | undefined

/** What the user does from now on happens there. */
function turnTo(to: typeof app) {
  app = to
  tabs.enterWith(to.tab)
}

function logIn(user = userWith()) {
  app.storage.setStored('userInfo', user as never)
  app.storage.setStored('token', signIn(user))
}

beforeEach(() => {
  vi.useFakeTimers({ now: Date.now() })
  vi.spyOn(console, 'error').mockReturnValue()
  followTimers()
  startBrowser()
  control.reset()
  localStorage.clear()
  backend = { isSlow: false, isBusy: false }
  secondTab = undefined
})
afterEach(() => {
  vi.clearAllTimers()
  vi.useRealTimers()
})

const byChance = kinds.flatMap((kind) => runs.map((seed) => [kind, seed] as const))

const cases = [
  ...byChance,
  // The line goes just after the app was opened again, and stays away until it ends once more.
  ['treadmill', 817] as const,
  // The app is ended twice within half a minute.
  ['treadmill', 1180] as const,
  // Steps arrive on a line that has been given up.
  ['treadmill', 3015] as const,
]

// One that is given up on a busy machine would go on beside the next.
vi.setConfig({ testTimeout: 300_000 })

it.each(cases)('the record tells what happened: %s, run %i', async (kind, seed) => {
  const isOutdoors = kind === 'outdoors'
  turnTo(await startApp(kind))
  logIn()
  chance = chanceOf(seed)
  chanceOfLine = chanceOf(seed)
  const hasSecondTab = seed % 3 === 2
  const truth = { seconds: 0, metres: 0, steps: 0 }
  const log: string[] = []
  let runs = false

  async function pass(seconds: number, speed = 0) {
    for (let second = 0; second < seconds; second++) {
      const { latitude, longitude } = app.device.position
      app.device.position = { latitude: latitude + speed / 111_195, longitude }
      // On a treadmill the steps of a pause would count.
      if (runs || isOutdoors) app.device.steps += speed
      if (runs) {
        truth.seconds++
        truth.metres += speed
        truth.steps += speed
      }
      await vi.advanceTimersByTimeAsync(1000)
    }
  }
  async function openSecondTab() {
    if (!hasSecondTab) return
    const { service, device, inTab } = (secondTab = await startApp(kind))
    device.online = app.device.online
    void inTab(service.askForOpen).catch(() => undefined)
  }
  function setOnline(online: boolean) {
    // The line is back there first.
    if (secondTab) secondTab.device.online = online
    app.device.online = online
  }
  /** Waits for a reply without holding up the clock. */
  async function until<Reply>(
    ask: () => Promise<Reply>,
    isIt: (reply: Reply) => unknown,
    speed = 0,
  ) {
    for (let answer: Reply | undefined; !answer || !isIt(answer);) {
      void ask().then(
        (reply) => (answer = reply),
        () => undefined,
      )
      await pass(10, speed)
    }
  }

  // The phone's clock is behind in every third run. Only points tell by how much.
  if (isOutdoors && seed % 3 === 0) control.advance(200_000)
  app.device.online = chance(0, 1) > 0
  let page = app.open(false)
  runs = true
  await openSecondTab()
  await pass(90, 3)

  function turn() {
    if (runs) void page.pause()
    else page.gorun()
    runs = !runs
  }
  const moves = {
    run: () => pass(chance(5, 400), 3),
    rest: () => pass(chance(5, 3000)),
    async turn() {
      turn()
      await pass(chance(1, 3))
    },
    async turnAndTurn() {
      for (let times = chance(2, 5); times; times--) {
        turn()
        await vi.advanceTimersByTimeAsync(chance(0, 300))
      }
      await pass(chance(1, 3))
    },
    async network() {
      setOnline(!app.device.online)
      await pass(chance(0, 20), 3)
    },
    async slow() {
      backend.isSlow = !backend.isSlow
      await pass(chance(0, 20), 3)
    },
    async busy() {
      backend.isBusy = !backend.isBusy
      await pass(chance(0, 20), 3)
    },
    async badFixes() {
      app.device.accuracy = 60
      await pass(chance(5, 30))
      app.device.accuracy = 6
    },
    async midnight() {
      app.device.steps = 0
      await pass(chance(1, 20), 3)
    },
    /** The system ends the app; the user opens it again, or another tab, and goes on with the workout. */
    async kill() {
      const [now, seconds] = [Date.now(), chance(2, 100)]
      const next = secondTab && chance(0, 1) ? secondTab : undefined
      for (const one of [app, secondTab]) if (one && one !== next) one.tab.isClosed = true
      await vi.advanceTimersByTimeAsync(seconds * 1000)
      // On a treadmill it is a pause, and so it is for who rests meanwhile.
      const runsOn = runs && isOutdoors && chance(0, 1) > 0
      runs = false
      const { steps, position } = app.device
      const { latitude, longitude } = position
      turnTo(next ?? (await startApp(kind)))
      Object.assign(app.device, { steps, position })
      if (runsOn) app.device.position = { latitude: latitude + (seconds * 3) / 111_195, longitude }
      // GO goes on with it without a network too, if it ran.
      app.device.online = !app.storage.getStored('runningWorkout') || chance(0, 1) > 0
      if (app.device.online) {
        backend.isBusy = false
        // Who runs on doesn't stand still until the backend has answered.
        await until(app.service.askForOpen, (open) => open && isOpen(open), runsOn ? 3 : 0)
      }
      if (runsOn) {
        truth.seconds += (Date.now() - now) / 1000
        truth.metres += (app.device.position.latitude - latitude) * 111_195
      }
      page = app.open(true)
      runs = true
      await openSecondTab()
      await pass(2)
    },
  }
  const besideAnother = {
    /** GO in the other tab changes nothing. */
    async goElsewhere() {
      expect(await secondTab!.inTab(secondTab!.service.isFree)).toBe(false)
      await pass(chance(0, 20), 3)
    },
    /** The phone lets the tab sleep as the user looks at the other one. */
    async sleep() {
      // Nobody knows what a counter showed that has begun anew meanwhile.
      await pass(10, 3)
      let wake = () => undefined as void
      app.tab.sleep = new Promise((resolve) => (wake = resolve))
      await pass(chance(5, 900), 3)
      await besideAnother.goElsewhere()
      app.tab.sleep = undefined
      wake()
      await pass(chance(0, 20), 3)
    },
  }
  const possible = Object.entries({ ...moves, ...(hasSecondTab && besideAnother) })
  for (let left = chance(5, 14); left; left--) {
    const [name, move] = possible[chance(0, possible.length - 1)]
    log.push(name)
    await move()
    // Where that has led.
    turnTo(app)
  }
  if (runs) {
    log.push('turn')
    await moves.turn()
  }

  setOnline(true)
  backend = { isSlow: false, isBusy: false }
  const { reports, settled } = page.workout
  await until(() => app.service.sendGathered().then(() => true), Boolean)
  await until(() => settled().then(() => true), Boolean)
  await until(() => reports.deliver().then(() => true), Boolean)
  if (secondTab && chance(0, 1) && openWorkoutOf(demoUser.id)!.stage === 'paused') {
    log.push('turn', 'signOutElsewhere')
    turn()
    await pass(60, 3)
    await secondTab.storage.clearStorage()
    dispatchEvent(new StorageEvent('storage'))
    runs = false
    logIn(register('13900002222').account)
    await pass(60, 3)
    expect(app.storage.getStored('unsentPoints'), log.join()).toBe('')
  }
  // Some have rested for more than an hour in the end.
  const { stage, record } = openWorkoutOf(demoUser.id)!
  const { seconds, km, steps } = (stage === 'endedByItself' ? record : finish(demoUser.id))!
  // A treadmill's steps are read every nine seconds.
  const [lost, lostSteps] = isOutdoors ? [3, 15] : [12, 30]
  const breaks = log.filter((name) => /turn|kill|midnight/.test(name)).length
  expect(Math.abs(seconds - truth.seconds), log.join()).toBeLessThan(10 + breaks * lost)
  expect(Math.abs(steps - truth.steps), log.join()).toBeLessThan(30 + breaks * lostSteps)
  if (isOutdoors)
    expect(Math.abs(km * 1000 - truth.metres), log.join()).toBeLessThan(30 + breaks * 10)
})

async function carry(minutes: number, speed: number) {
  for (let left = minutes * 12; left; left--) {
    const { latitude, longitude } = app.device.position
    app.device.position = { latitude: latitude + (speed * 5) / 111_195, longitude }
    app.device.steps += speed * 5
    await vi.advanceTimersByTimeAsync(5000)
  }
}

it.each([
  ['outdoors', 'its page rests', false],
  ['outdoors', 'another page goes on', true],
  ['treadmill', 'its page rests', false],
  ['treadmill', 'another page goes on', true],
] as const)('an hour without a network after a rest is kept: %s, %s', async (kind, _, isLeft) => {
  turnTo(await startApp(kind))
  logIn()
  let page = app.open(false)
  await carry(10, 3)
  void page.pause()
  await carry(20, 0)
  expect(openWorkoutOf(demoUser.id)!.stage).toBe('paused')
  if (isLeft) page.close()
  await carry(1, 0)
  app.device.online = false
  if (isLeft) page = app.open(true)
  else page.gorun()
  await carry(60, 3)
  expect(openWorkoutOf(demoUser.id)!.stage).toBe('endedByItself')
  app.device.online = true
  await carry(2, 3)
  void page.pause()
  await carry(2, 0)
  expect(page.workout.endShow).toBe(false)
  const { seconds, steps } = finish(demoUser.id)!
  expect(Math.abs(seconds - 72 * 60)).toBeLessThan(30)
  expect(Math.abs(steps - 72 * 60 * 3)).toBeLessThan(100)
})

it.each([
  ...byChance,
  // The record is made, and the reply is lost.
  ['outdoors', 18] as const,
])('who goes on and ends at once reads the truth: %s, run %i', async (kind, seed) => {
  const { projectType } = kind === 'outdoors' ? ride : treadmill
  leavePaused({ projectType, minutes: 20 })
  turnTo(await startApp(kind))
  logIn()
  chance = chanceOf(seed)
  backend.isSlow = seed % 2 > 0
  const { notices } = await import('@/host/overlays')
  const read: string[] = []
  watch(notices, ({ toast }) => read.push(toast), { flush: 'sync' })
  const page = app.open(true)
  await vi.advanceTimersByTimeAsync(chance(0, 5000))
  void page.pause()
  page.EndConditions()
  expect(page.workout.popupShow).toBe(false)
  await vi.advanceTimersByTimeAsync(100_000)
  expect(read.join()).not.toContain('过短')
})

it('a run of which two tabs could tell at once is told by one', async () => {
  turnTo(await startApp('outdoors'))
  logIn()
  chance = chanceOf(1)
  backend.isSlow = true
  app.device.online = false
  const page = app.open(false)
  await carry(5, 3)
  void page.pause()
  await carry(1, 0)
  page.close()
  secondTab = await startApp('outdoors')
  secondTab.device.online = false
  await carry(1, 0)
  secondTab.device.online = app.device.online = true
  await carry(10, 0)
  expect(openWorkoutOf(demoUser.id)!.stage).toBe('paused')
  expect(finish(demoUser.id)!.km).toBeCloseTo(0.9, 1)
})

it.each(kinds)('nobody gets what another user has left untold: %s', async (kind) => {
  turnTo(await startApp(kind))
  logIn()
  app.device.online = false
  const page = app.open(false)
  await vi.advanceTimersByTimeAsync(100_000)
  page.close()
  // What is on its way at the sign-out is answered after the next sign-in.
  backend.isSlow = true
  app.device.online = true
  await vi.advanceTimersByTimeAsync(5000)
  await app.storage.clearStorage()
  const { account } = register('13900002222')
  logIn(account)
  backend.isSlow = false
  await vi.advanceTimersByTimeAsync(60_000)
  expect(openWorkoutOf(account.id)).toBeUndefined()
  expect(app.storage.getStored('unsentPoints')).toBe('')
})
