import { device } from './device'
import { leaveFor } from './lifecycle'

/** The page of the installed app, or the switch of the phone's location service. */
export type SettingsPage = 'app' | 'location'

/** Leaves the app for a page of the system's settings, whose way back leads to the app again. */
export async function openSettings(page: SettingsPage) {
  const { default: card } = await import('./permissions/SettingsScreen.vue')
  const props = { page, onLeave: () => device.foreground() }
  void leaveFor({ card, props, background: 'var(--system-settings)' })
}
