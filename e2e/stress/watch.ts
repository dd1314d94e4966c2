import type { Page } from '@playwright/test'

/** What runs in the browser beside the app, to slow its network and to see what it leaves running. */
interface Watch {
  /** Ms by which every call is held back. */
  lag: number
  /** Repeating timers, sockets, players, cameras and microphones, each told by where it began. */
  running: () => string[]
}

declare global {
  interface Window {
    watch: Watch
  }
}

function install() {
  const things = new Map<unknown, { name: string; runs: () => boolean }>()
  const caller = () => new Error().stack?.match(/(?<=assets\/)[^:]+/g)?.join(' < ') ?? ''
  const note = (thing: unknown, what: string, runs = () => true) =>
    things.set(thing, { name: `${what} ${caller()}`, runs })

  const { setInterval, clearInterval, clearTimeout, fetch, WebSocket } = window
  const { play } = HTMLMediaElement.prototype
  const { getTracks } = MediaStream.prototype
  Object.assign(window, {
    watch: {
      lag: 0,
      running: () => [...things.values()].filter(({ runs }) => runs()).map(({ name }) => name),
    } satisfies Watch,
    setInterval(run: () => void, ms: number) {
      const timer = setInterval(run, ms)
      note(timer, `timer of ${ms} ms`)
      return timer
    },
    clearInterval: (timer: number) => (things.delete(timer), clearInterval(timer)),
    clearTimeout: (timer: number) => (things.delete(timer), clearTimeout(timer)),
    async fetch(...call: Parameters<typeof fetch>) {
      if (window.watch.lag) await new Promise((late) => setTimeout(late, window.watch.lag))
      return fetch(...call)
    },
    WebSocket: class extends WebSocket {
      constructor(url: string) {
        super(url)
        note(this, `socket ${new URL(this.url).pathname}`, () => this.readyState <= this.OPEN)
      }
    },
  })
  HTMLMediaElement.prototype.play = function () {
    // A short sound may outlive its page.
    note(this, `player ${this.src}`, () => !this.paused && (this.loop || this.duration > 10))
    return play.call(this)
  }
  const devices = navigator.mediaDevices
  const getUserMedia = devices?.getUserMedia.bind(devices)
  if (!getUserMedia) return
  devices.getUserMedia = async (wanted) => {
    const stream = await getUserMedia(wanted)
    note(stream, 'sensor', () => getTracks.call(stream).some((one) => one.readyState === 'live'))
    return stream
  }
}

/** Call it after `page.clock.install`, whose timers it watches. */
export const watchApp = (page: Page) => page.addInitScript(install)
