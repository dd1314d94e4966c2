/** Opens and closes pages. */
import { nextTick, shallowReactive, shallowRef, type Component } from 'vue'
import loaders from 'virtual:pages'
import { app, type Route, type TabRoute } from '@/app.config'
import { buildRoute, parseAddress, type Target } from '../address'
import { forgetTapped } from '../doubleTap'
import { ignoreFailure } from '../failure'
import { isCovered, takeSystemBack } from '../overlays'
import type { Opener, PageRoute, QueryOf } from '../routes'
import { fire, hide, show } from './events'
import { waysOn } from './leadOn'
import { drawnPages, keptTabs, openPages, topPage, type Page } from './stack'
import { change, drop, isLeaving, open, opened, openings } from './turns'

let lastId = 0

/** Puts a page on the stack; settles once it is rendered. */
export async function place({ config, query }: Target, component: Component, slides = false) {
  const page: Page = {
    id: ++lastId,
    config,
    query,
    component,
    loaded: false,
    shown: false,
    closed: false,
    slides,
    barText: shallowRef(config.window.barText),
    handlers: {},
    above: shallowReactive(new Set()),
  }
  if (config.isTabBar) keptTabs.set(config.route, page)
  openPages.push(page)
  drawnPages.push(page)
  await nextTick()
  if (config.route === app.entryPage) setTimeout(preload)
}

/**
 * The other tabs' code comes one after the other, so that the page in sight has the line first. On a
 * lost one it would only be in the way.
 */
async function preload() {
  await opened()
  for (const route of app.preload) if (!(await loaders[route]?.().catch(ignoreFailure))) return
}

/** Ms that a closing page still needs the screen for; see the transition in PageFrame. */
const slideTime = 320

/** The page that slides out above the one it uncovers. */
export const closing = shallowRef<Page>()

function close(page: Page, slides = false) {
  fire(page, 'unload')
  page.closed = true
  page.closedAt = performance.now()
  waysOn.delete(page)
  page.slides = slides
  keptTabs.delete(page.config.route)
  const level = openPages.indexOf(page)
  if (level >= 0) openPages.splice(level, 1)
  const erase = () => {
    drawnPages.splice(drawnPages.indexOf(page), 1)
    if (closing.value === page) closing.value = undefined
  }
  if (slides && !matchMedia('(prefers-reduced-motion: reduce)').matches) {
    closing.value = page
    setTimeout(erase, slideTime)
  } else {
    erase()
  }
}

export const closeAll = (pages: Iterable<Page>) =>
  [...pages].reverse().forEach((page) => close(page))

/** Opens a page on top of the stack. */
export const push: Opener<PageRoute> = (route: Route, query?: object) =>
  pushAddress(buildRoute(route, query))

/** The one way for an address from outside: a link, a banner, the backend. It may lead nowhere. */
export async function pushAddress(address: string): Promise<boolean> {
  const target = parseAddress(address)
  if (!target || target.config.isTabBar) return false
  // The second of two quick taps.
  if ([...openings].some((opening) => opening.by === 'push' && opening.address === address)) {
    return false
  }
  return open('push', address, target.config, (component) => {
    hide()
    return place(target, component, true)
  })
}

/** Opens a page in place of the one in sight. */
export const replace: Opener<PageRoute> = async (route: Route, query?: object) => {
  const address = buildRoute(route, query)
  const target = parseAddress(address)
  if (!target || target.config.isTabBar) return false
  return open('replace', address, target.config, (component) => {
    const old = topPage()
    if (old) close(old)
    return place(target, component)
  })
}

/** Closes every page that is no tab and shows the tab, created at its first visit. */
export async function switchTab(route: TabRoute): Promise<boolean> {
  const address = buildRoute(route)
  const target = parseAddress(address)
  if (!target?.config.isTabBar) return false
  drop('push', 'replace', 'switchTab')
  return open('switchTab', address, target.config, (component) => {
    if (topPage()?.config.route === route) return
    if (topPage()?.config.isTabBar) hide()
    closeAll(openPages.filter((page) => !page.config.isTabBar))
    openPages.length = 0
    const kept = keptTabs.get(route)
    if (!kept) return place(target, component)
    openPages.push(kept)
    show()
  })
}

/** Closes pages from the top down to the first page at the most. */
export function back(pages = 1): Promise<boolean> {
  drop('push', 'replace')
  return change(() => {
    if (openPages.length < 2) return false
    fire(topPage(), 'back', 'page')
    return uncover(pages)
  })
}

function uncover(pages = 1) {
  const count = Math.min(pages, openPages.length - 1)
  if (count < 1) return false
  const leaving = openPages.slice(-count).reverse()
  leaving.forEach((page, index) => close(page, index === 0))
  show()
  return true
}

/** Goes back to the page that shows this already. False: none is open. */
export function returnTo<At extends Route>(route: At, shows: (query: QueryOf<At>) => boolean) {
  const isIt = ({ config, query }: Page) => config.route === route && shows(query as QueryOf<At>)
  const level = openPages.findLastIndex(isIt)
  if (level < 0) return false
  const above = openPages.length - 1 - level
  if (above) void back(above)
  return true
}

const openedByTap = () => [...openings].filter(({ leadsOn }) => !leadsOn)

/** Whether the system's back does something in the app, rather than leave it. */
export function takesBack(): boolean {
  const page = topPage()
  if (isCovered() || openedByTap().length || isLeaving.value || page?.above.size) return true
  return openPages.length > 1 || !!page?.handlers.back
}

/** The system's back. False: nothing holds it, so it leaves the app. */
export function systemBack(): boolean {
  forgetTapped()
  if (takeSystemBack()) return true
  const tapped = openedByTap()
  for (const opening of tapped) if (opening.by !== 'switchTab') opening.drop()
  if (tapped.length || isLeaving.value) return true
  const page = topPage()
  const closeAbove = [...(page?.above ?? [])].at(-1)
  if (closeAbove) {
    closeAbove()
    return true
  }
  if (fire(page, 'back', 'system').includes(true)) return true
  if (!page || page.config.isQuit || openPages.length < 2) return false
  drop('push', 'replace')
  void change(() => page === topPage() && uncover())
  return true
}
