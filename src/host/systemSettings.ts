import { watch } from 'vue'
import { device } from './device'
import { appState } from './lifecycle'
import { createOverlay } from './overlays'

/** The page of the installed app, or the switch of the phone's location service. */
export type SettingsPage = 'app' | 'location'

/** Leaves the app for a page of the system's settings, whose way back leads to the app again. */
export async function openSettings(page: SettingsPage) {
  const { default: card } = await import('./permissions/SettingsScreen.vue')
  const screen = createOverlay({
    card,
    background: '#f2f3f7',
    ofSystem: true,
    props: { page, onLeave: () => device.foreground() },
  })
  device.background()
  screen.show()
  const stop = watch(appState, () => {
    stop()
    screen.close()
  })
}
