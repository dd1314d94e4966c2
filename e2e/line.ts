import { openLine } from '../sandbox/line.ts'
import { test as base } from './phone.ts'

export interface Line {
  /** The radio is lost: the phone has no network, and the backend hears no goodbye. */
  lose: () => Promise<void>
  comeBack: () => Promise<void>
  /** It takes all and answers nothing, until it speaks again. */
  hush: () => void
  speak: () => void
}

/** A phone whose line to the sandbox can be lost. */
export const test = base.extend<{ relay: Awaited<ReturnType<typeof openLine>>; line: Line }>({
  relay: async ({ sandbox }, use) => {
    const relay = await openLine(sandbox.url)
    await use(relay)
    relay.close()
  },
  baseURL: ({ relay }, use) => use(relay.url),
  line: async ({ page, relay }, use) => {
    const setOnline = (online: boolean) =>
      page.evaluate((is) => void (window.device.online = is), online)
    await use({
      async lose() {
        await setOnline(false)
        relay.cut()
      },
      comeBack: () => setOnline(true),
      hush: relay.hush,
      speak: relay.speak,
    })
  },
})
