import { watchEffect } from 'vue'
import { backing } from './backing'
import { addControls, device } from './device'
import { failAs, ignoreFailure } from './failure'
import { topPage } from './pages'

declare module './device' {
  interface Device {
    /** How the phone is held. */
    sideways: boolean
    /** What comes of it: the screen has turned. The frame follows it. */
    landscape: boolean
  }
}
addControls({ sideways: false, landscape: false })

type Lockable = Partial<{ lock(to: 'any' | 'portrait-primary'): Promise<void> }>

const allowTurning = backing({
  simulated: (isAllowed: boolean) => void (device.landscape = isAllowed && device.sideways),
  real(isAllowed) {
    const orientation = screen.orientation as Lockable | undefined
    // Only an installed app may hold the screen; in a browser's tab the page keeps its shape.
    void orientation
      ?.lock?.(isAllowed ? 'any' : 'portrait-primary')
      .catch(failAs('unavailable'))
      .catch(ignoreFailure)
  },
})

/** The screen turns with the phone while a page with the window setting `turns` is in sight. */
export const followTurning = () =>
  watchEffect(() => {
    const isAllowed = topPage()?.config.window.turns ?? false
    document.documentElement.classList.toggle('turns', isAllowed)
    allowTurning(isAllowed)
  })
