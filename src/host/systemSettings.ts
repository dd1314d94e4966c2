import type { Component } from 'vue'
import { backing } from './backing'
import { startAnew } from './browserBack'
import { bringToFront, leaveFor } from './lifecycle'
import { isRefusedForGood, readPermissions } from './permissions/real'
import { isIos } from './system'

/** The page of the installed app, or the switch of the phone's location service. */
export type SettingsPage = 'app' | 'location'

/** An iPhone keeps every no until the page is loaded anew, whatever its settings say by now. */
async function takeUpChanges() {
  await readPermissions()
  if (isIos() && isRefusedForGood()) startAnew()
}

const settings = backing<{ screen: () => Promise<{ default: Component }>; left: () => unknown }>({
  simulated: { screen: () => import('./permissions/SettingsScreen.vue'), left: () => undefined },
  // No page of the web may open them: the user is told the way.
  real: { screen: () => import('./permissions/SettingsGuide.vue'), left: takeUpChanges },
})

/** Leaves the app for a page of the system's settings, whose way back leads to the app again. */
export async function openSettings(page: SettingsPage) {
  const { default: card } = await settings.screen()
  async function onLeave() {
    await settings.left()
    bringToFront()
  }
  const screen = { card, props: { page, onLeave }, background: 'var(--system-settings)' }
  // The system's back leaves them too, without waiting for anybody.
  void leaveFor(screen).then(settings.left)
}
