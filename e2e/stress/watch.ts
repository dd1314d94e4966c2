import type { Page } from '@playwright/test'

/**
 * Dead: the phone believes that it is online, but nothing arrives. Late and lost strike only some
 * calls: their replies come after those to newer ones, or never, though the backend has done it.
 */
export const networks = ['good', 'slow', 'late', 'lost', 'dead', 'offline'] as const
export type Network = (typeof networks)[number]

export interface Running {
  /** Such as "setInterval(1000)" or "socket /im/rooms". */
  what: string
  /** The places in the code that began it, the innermost first. */
  from: string[]
}

/** What runs in the browser beside the app, to spoil its network and to see what it leaves running. */
interface Watch {
  network: Network
  /** Which calls are struck where not all are, over and over. */
  strikes: boolean[]
  running: () => Running[]
}

declare global {
  interface Window {
    watch: Watch
  }
}

function install() {
  if (self !== top) return
  const things = new Map<unknown, { what: string; runs: () => boolean; begun: Error }>()
  const note = (thing: unknown, what: string, runs = () => true) =>
    things.set(thing, { what, runs, begun: new Error() })
  window.watch = {
    network: 'good',
    strikes: [],
    running: () =>
      [...things.values()]
        .filter(({ runs }) => runs())
        .map(({ what, begun }) => ({
          what,
          from: begun.stack?.match(/(?<=assets\/)[^)\n]+/g) ?? [],
        })),
  }

  /** The app as a whole awaits the next day, which begins at 16:00 in Greenwich. */
  const isMidnight = (ms: number) => (Date.now() + ms + 8 * 3600_000) % 86_400_000 < 100
  const { setTimeout, fetch, WebSocket } = window
  const timers = [
    ['setTimeout', 'clearTimeout'],
    ['setInterval', 'clearInterval'],
    ['requestAnimationFrame', 'cancelAnimationFrame'],
  ] as const
  for (const [begins, ends] of timers) {
    const begin = window[begins] as (run: (at: number) => void, ...rest: unknown[]) => number
    const end = window[ends] as (timer: number) => void
    Object.assign(window, {
      [begins](run: (...values: unknown[]) => void, ...rest: unknown[]) {
        const timer = begin(
          (...values) => {
            if (begins !== 'setInterval') things.delete(timer)
            run(...values)
          },
          ...rest,
        )
        if (!isMidnight(Number(rest[0]))) note(timer, `${begins}(${rest[0] ?? ''})`)
        return timer
      },
      [ends]: (timer: number) => (things.delete(timer), end(timer)),
    })
  }

  // A reply waits for the walk's clock, so a busy machine doesn't change what a tap meets.
  const lags = { good: 20, slow: 2500, late: 6000, lost: 1000, dead: 8000, offline: 0 }
  let calls = 0
  window.fetch = async (...call) => {
    if (/^(blob|data):/.test(String(call[0]))) return fetch(...call)
    const { network, strikes } = window.watch
    const isSpared = ['late', 'lost'].includes(network) && !strikes[calls++ % strikes.length]
    const fate = isSpared ? 'good' : network
    const reply = fate === 'dead' ? undefined : await fetch(...call)
    await new Promise((late) => setTimeout(late, lags[fate]))
    if (!reply || fate === 'lost') throw new TypeError('Failed to fetch')
    return reply
  }

  window.WebSocket = class extends WebSocket {
    constructor(url: string | URL) {
      super(url)
      note(this, `socket ${new URL(this.url).pathname}`, () => this.readyState <= this.OPEN)
      // First in line, so it keeps the event from the app.
      const hush = (event: Event) =>
        window.watch.network === 'dead' && event.stopImmediatePropagation()
      this.addEventListener('open', hush)
      this.addEventListener('message', hush)
    }
    send(frame: Parameters<WebSocket['send']>[0]) {
      if (window.watch.network !== 'dead') super.send(frame)
    }
  }
  const { play } = HTMLMediaElement.prototype
  HTMLMediaElement.prototype.play = function () {
    // A short sound may outlive its page.
    note(this, `player ${this.src}`, () => !this.paused && (this.loop || this.duration > 10))
    return play.call(this)
  }
  // The simulated receiver and Bluetooth are timers; a camera or a microphone is a stream.
  const noteStream = (stream: MediaStream) => {
    note(stream, 'camera or microphone', () => stream.active)
    return stream
  }
  const { clone } = MediaStream.prototype
  MediaStream.prototype.clone = function () {
    return noteStream(clone.call(this))
  }
  const { captureStream } = HTMLCanvasElement.prototype
  HTMLCanvasElement.prototype.captureStream = function (rate) {
    return noteStream(captureStream.call(this, rate))
  }
  const devices = navigator.mediaDevices
  const getUserMedia = devices?.getUserMedia.bind(devices)
  if (devices) devices.getUserMedia = (wanted) => getUserMedia(wanted).then(noteStream)
}

/** Call it after `page.clock.install`, whose timers it watches. */
export const watchApp = (page: Page) => page.addInitScript(install)
