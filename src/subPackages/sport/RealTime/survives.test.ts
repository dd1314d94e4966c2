// @vitest-environment phone
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createApp } from 'vue'
import '../../../../sandbox/api/sport/liveFrames'
import * as control from '../../../../sandbox/control'
import { takeFrame } from '../../../../sandbox/frames'
import { sandboxWire } from '../../../../sandbox/wire'
import { demoUser, signIn, userWith } from '../../../../sandbox/world/account/accounts'
import { finish } from '../../../../sandbox/world/sport/openWorkout'

vi.mock('virtual:pages', () => ({ default: {} }))

// Runs by chance, with pauses, ends of the app, poor fixes and a network that comes and goes: their
// records must tell what happened. RUNS=1-200 looks further.
const [first, last] = (process.env.RUNS ?? '1-10').split('-').map(Number)
const runs = Array.from({ length: last - first + 1 }, (_, index) => first + index)

function chanceOf(seed: number) {
  let state = seed * 7919
  const next = () => (state = (state * 48_271) % 2_147_483_647) / 2_147_483_647
  next()
  return (least: number, most: number) => least + Math.floor(next() * (most - least + 1))
}
let chance = chanceOf(1)

/** Each start of the app has its own, and no more once it has ended. */
let lines = 0

function connect() {
  const line = ++lines
  const never = new Promise<never>(() => undefined)
  vi.stubGlobal('fetch', async (...call: Parameters<typeof sandboxWire>) => {
    if (line !== lines) return never
    // Of ten calls one doesn't arrive, and of another the reply.
    const fate = chance(1, 10)
    const reply = fate === 1 ? undefined : await sandboxWire(...call)
    if (line !== lines) return never
    if (!reply || fate === 2) throw new TypeError('Failed to fetch')
    return reply
  })
  vi.stubGlobal(
    'WebSocket',
    class {
      static OPEN = 1
      readyState = 1
      onopen?: () => void
      onmessage?: (frame: { data: string }) => void
      constructor() {
        setTimeout(() => this.onopen?.())
      }
      send(text: string) {
        const send = (type: string, data: unknown) =>
          this.onmessage?.({ data: JSON.stringify({ type, data }) })
        if (line === lines) takeFrame(text, { send, onClose: () => undefined })
      }
      close() {}
    },
  )
}

/** The app starts, with what is stored on the phone. */
async function startApp() {
  vi.resetModules()
  connect()
  const [{ configureRequests }, { device }, storage, { pageKey }, { useOutdoorWorkout }, service] =
    await Promise.all([
      import('@/config/request'),
      import('@/host/device'),
      import('@/host/storage'),
      import('@/host/pages'),
      import('./useOutdoorWorkout'),
      import('@/features/sport/trackService'),
    ])
  const { useRoute } = await import('./useRoute')
  setActivePinia(createPinia())
  configureRequests()
  return { device, storage, service, open }

  function open(resumes: boolean) {
    let page!: ReturnType<typeof useOutdoorWorkout>
    const app = createApp({
      setup() {
        page = useOutdoorWorkout(useRoute())
        return () => null
      },
    })
    app.provide(pageKey, { handlers: {}, above: new Set(), query: {} } as never)
    app.mount(document.createElement('div'))
    page.begin(resumes)
    return page
  }
}

let app: Awaited<ReturnType<typeof startApp>>

beforeEach(async () => {
  vi.useFakeTimers({ now: Date.now() })
  vi.spyOn(console, 'error').mockReturnValue()
  control.reset()
  localStorage.clear()
  app = await startApp()
  app.storage.setStored('userInfo', userWith())
  app.storage.setStored('token', signIn(userWith()))
  Object.assign(app.device, { permissions: { location: 'allowed' }, permissionAnswer: 'allow' })
})
afterEach(() => {
  lines++
  vi.useRealTimers()
})

it.each(runs)('the record of run %i tells what happened', async (seed) => {
  chance = chanceOf(seed)
  const truth = { seconds: 0, metres: 0, steps: 0 }
  const log: string[] = []
  let runs = false

  async function pass(seconds: number, speed = 0) {
    for (let second = 0; second < seconds; second++) {
      const { latitude, longitude } = app.device.position
      app.device.position = { latitude: latitude + speed / 111_195, longitude }
      app.device.steps += speed
      if (runs) {
        truth.seconds++
        truth.metres += speed
        truth.steps += speed
      }
      await vi.advanceTimersByTimeAsync(1000)
    }
  }
  /** Waits for a reply without holding up the clock. */
  async function until<Reply>(ask: () => Promise<Reply>, isIt: (reply: Reply) => unknown) {
    for (let answer: Reply | undefined; !answer || !isIt(answer);) {
      void ask().then(
        (reply) => (answer = reply),
        () => undefined,
      )
      await pass(10)
    }
  }

  // The phone's clock is behind in every third run.
  if (seed % 3 === 0) control.advance(200_000)
  app.device.online = chance(0, 1) > 0
  let page = app.open(false)
  runs = true
  await pass(60, 3)

  const moves = {
    run: () => pass(chance(5, 400), 3),
    rest: () => pass(chance(5, 200)),
    async turn() {
      if (runs) page.pause()
      else page.gorun()
      runs = !runs
      await pass(chance(1, 3))
    },
    async network() {
      app.device.online = !app.device.online
      await pass(chance(0, 20), 3)
    },
    async badFixes() {
      app.device.accuracy = 60
      await pass(chance(5, 30))
      app.device.accuracy = 6
    },
    /** The system ends the app; the user opens it again, and goes on with the workout. */
    async kill() {
      lines++
      const [now, steps] = [Date.now(), chance(2, 100)]
      vi.clearAllTimers()
      vi.setSystemTime(now + steps * 1000)
      if (runs) truth.seconds += steps
      app = await startApp()
      app.device.online = true
      await until(app.service.askForOpen, (open) => open && open.trid)
      page = app.open(true)
      runs = true
      await pass(2)
    },
  }
  const names = Object.keys(moves) as (keyof typeof moves)[]
  for (let left = chance(5, 14); left; left--) {
    const name = names[chance(0, names.length - 1)]
    log.push(name)
    await moves[name]()
  }
  if (runs) await moves.turn()

  app.device.online = true
  await until(() => app.service.sendGathered().then(() => true), Boolean)
  const { seconds, km, steps } = finish(demoUser.id)!
  const pauses = log.filter((name) => name === 'turn' || name === 'kill').length
  expect(Math.abs(seconds - truth.seconds), log.join()).toBeLessThan(10 + pauses * 3)
  expect(Math.abs(km * 1000 - truth.metres), log.join()).toBeLessThan(30 + pauses * 10)
  expect(Math.abs(steps - truth.steps), log.join()).toBeLessThan(30 + pauses * 15)
})
