import { inject, shallowReactive, watchEffect } from 'vue'
import { backing } from './backing'
import { addControls, device } from './device'
import { failAs, ignoreFailure } from './failure'
import { pageKey, topPage, type Page } from './pages'

declare module './device' {
  interface Device {
    /** How the phone is held. */
    sideways: boolean
    /** What comes of it: the screen has turned. The frame follows it. */
    landscape: boolean
  }
}
addControls({ sideways: false, landscape: false })

export type Orientation = 'portrait-primary' | 'landscape-primary'
type Hold = Orientation | 'any'
type Lockable = Partial<{ lock(to: Hold): Promise<void> }>

const holdScreen = backing({
  simulated(to: Hold) {
    device.landscape = to === 'any' ? device.sideways : to === 'landscape-primary'
  },
  real(to) {
    const orientation = screen.orientation as Lockable | undefined
    // Only an installed app may hold the screen; in a browser's tab the page keeps its shape.
    void orientation?.lock?.(to).catch(failAs('unavailable')).catch(ignoreFailure)
  },
})

const locks = shallowReactive(new WeakMap<Page, Hold | undefined>())

/**
 * For a page that turns: holds the screen one way, however the phone is held. Any other page turns
 * from `any` until undefined. It ends with the page.
 */
export function useOrientationLock() {
  const page = inject(pageKey)
  if (!page) throw new Error('useOrientationLock was called outside of a page')
  return (to: Hold | undefined) => void locks.set(page, to)
}

/** The screen turns with the phone while a page with the window setting `turns` is in sight. */
export const followTurning = () =>
  watchEffect(() => {
    const page = topPage()
    const hold = (page && locks.get(page)) ?? (page?.config.window.turns ? 'any' : undefined)
    document.documentElement.classList.toggle('turns', Boolean(hold))
    holdScreen(hold ?? 'portrait-primary')
  })
