import { ref, watch, type Component } from 'vue'
import { withoutWords } from './address'
import { backing, isForTrial, isRealPhone } from './backing'
import { leaveUnasked } from './browser'
import { followBrowserBack, startAnew } from './browserBack'
import { addControls, device } from './device'
import { failAs, ignoreFailure } from './failure'
import { createOverlay } from './overlays'
import { hideTopPage, openFirstPage, showTopPage, systemBack, takesBack } from './pages'

/** What the phone tells the app as a whole. */
export interface AppHandlers {
  onLaunch: () => void
  onShow: () => void
  onHide: () => void
  onExit: () => void
}

declare module './device' {
  interface Device {
    /** The number on the app's icon; 0: none. */
    badge: number
    background: () => void
    foreground: () => void
    /** The system's back button or gesture. */
    back: () => void
    /** Opens the app by a link such as "sorvek://pages/index/index". */
    openLink: (link: string) => void
  }
}

/** Where the app stands: on the screen, behind another app, or ended. */
export const appState = ref<'front' | 'back' | 'ended'>('front')

let handlers: AppHandlers

/** The app's mistake must not keep the phone from going on. */
function tell(event: keyof AppHandlers) {
  try {
    handlers[event]()
  } catch (fault) {
    reportError(fault)
  }
}

let isGivenUp = false

/**
 * Opens the app anew without a goodbye: what its pages would still store, tell and ask belongs to a user
 * who is no longer signed in.
 */
export function giveUp() {
  isGivenUp = true
  leaveUnasked()
  startAnew()
}

function toBack() {
  if (appState.value !== 'front' || isGivenUp) return
  appState.value = 'back'
  hideTopPage()
  tell('onHide')
}

function toFront() {
  if (appState.value !== 'back') return
  appState.value = 'front'
  tell('onShow')
  showTopPage()
}

/** The user returns to the app; one that has ended starts anew. */
export const bringToFront = () => (appState.value === 'ended' ? startAnew() : toFront())

/** Another app, such as a wallet, has the front. */
export const isAway = ref(false)

/** Leaves for another app, of which this is the screen. Settles when this one is in front again. */
export function leaveFor(screen: {
  card: Component
  props?: Record<string, unknown>
  background?: string
}) {
  const overlay = createOverlay({ ...screen, ofSystem: true, onBack: toFront })
  isAway.value = true
  toBack()
  overlay.show()
  return new Promise<void>((resolve) => {
    const stop = watch(
      appState,
      () => {
        stop()
        isAway.value = false
        overlay.close()
        resolve()
      },
      { flush: 'sync' },
    )
  })
}

/** The phone's back button leads out of another app into this one. False: nothing took it. */
function pressBack() {
  if (!isAway.value) return systemBack()
  toFront()
  return true
}

/** Ends the app; its icon starts it anew. */
export function quit() {
  if (appState.value === 'ended') return
  toBack()
  tell('onExit')
  appState.value = 'ended'
}

/** How the app was started or opened again. */
export const launch = { launcher: 'default' as 'default' | 'scheme', arguments: '' }
const linkHandlers = new Set<() => void>()
/** The running app was opened again by a link. */
export const onNewIntent = (handler: () => void) => void linkHandlers.add(handler)

const scheme = 'sorvek:/'

/** `index.html#/route?query` opens the app by a link. Its query doesn't stay in the address. */
function takeLinkFromAddress() {
  const { hash, pathname, search } = location
  if (!hash.startsWith('#/')) return false
  history.replaceState(history.state, '', pathname + search)
  const address = hash.slice(1)
  // A simulated phone opens pages in any state, for trying them out.
  const link = scheme + (isForTrial && !isRealPhone ? address : withoutWords(address))
  Object.assign(launch, { launcher: 'scheme', arguments: link })
  return true
}

function watchBrowser() {
  // One that starts in a tab behind another comes to the front with it.
  let wasInFront = true
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) {
      wasInFront = appState.value === 'front'
      toBack()
    } else if (wasInFront && !isAway.value) {
      toFront()
    }
  })
  addEventListener('pagehide', (event) => {
    if (event.persisted || appState.value === 'ended') return
    toBack()
    tell('onExit')
  })
  followBrowserBack(takesBack, pressBack)
  // It comes at once. By the time of a `hashchange`, a step in the history may have lost the link.
  addEventListener('popstate', () => {
    if (takeLinkFromAddress()) linkHandlers.forEach((handler) => handler())
  })
}

/** Ms that the first page has the line for itself. */
const settles = 2000

function keepOwnCopy() {
  if (!import.meta.env.PROD) return
  setTimeout(() => {
    import('./ownCopy').then(({ keepCopy }) => keepCopy()).catch(ignoreFailure)
  }, settles)
}

export function startApp(app: AppHandlers) {
  handlers = app
  takeLinkFromAddress()
  watchBrowser()
  tell('onLaunch')
  if (document.hidden) {
    // Another tab's sign-in has started it anew: it is shown once the user looks at it.
    appState.value = 'back'
    hideTopPage()
  } else {
    tell('onShow')
  }
  void openFirstPage().then(keepOwnCopy)
}

addControls({
  badge: 0,
  background: toBack,
  foreground: bringToFront,
  back: () => {
    if (!pressBack()) toBack()
  },
  openLink: (link) => {
    Object.assign(launch, { launcher: 'scheme', arguments: link })
    toFront()
    linkHandlers.forEach((handler) => handler())
  },
})

const showBadge = backing({
  simulated: (count: number) => void (device.badge = count),
  // Only an app on the home screen has an icon; elsewhere the browser refuses.
  real: (count) =>
    void navigator.setAppBadge?.(count).catch(failAs('unavailable')).catch(ignoreFailure),
})

/** The number on the app's icon; -1 clears it. */
export const setBadge = (number: number) => showBadge(Math.max(number, 0))
