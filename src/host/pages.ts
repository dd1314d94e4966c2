import {
  computed,
  getCurrentInstance,
  inject,
  nextTick,
  onScopeDispose,
  proxyRefs,
  shallowReactive,
  shallowRef,
  type Component,
  type InjectionKey,
  type ShallowRef,
  type VNode,
} from 'vue'
import loaders from 'virtual:pages'
import { app, type PageConfig, type Route, type TabRoute } from '@/app.config'
import { buildRoute, parseAddress, type Query, type Target } from './address'
import { forgetTapped } from './doubleTap'
import { Failure, failureIn, ignoreFailure, isMissingCode } from './failure'
import { followPageInSight, isCovered, takeSystemBack, toast } from './overlays'
import type { Opener, PageRoute, Published, QueryOf } from './routes'
import { wait } from './wait'

export type * from './routes'

/** Who asked to go back. Only the system can be refused. */
export type BackSource = 'system' | 'page'

interface PageEvents {
  load: (query: Query) => void
  show: () => void
  ready: () => void
  hide: () => void
  unload: () => void
  back: (source: BackSource) => boolean | void
  reachBottom: () => void
  pullDownRefresh: () => void
  scroll: (top: number) => void
}

type PageEvent = keyof PageEvents

/** One opened page: the same route can stand on the stack twice, as two of these. */
export interface Page {
  id: number
  config: PageConfig
  query: Query
  component: Component
  /** What the page published with `defineExpose`, from its creation on. */
  published?: object
  loaded: boolean
  /** In sight, with the app in front: what `onShow` and `onHide` tell of. */
  shown: boolean
  closed: boolean
  /** By the page's own clock, `performance.now()`. */
  closedAt?: number
  /** Slides in and out; tab switches and relaunches don't. */
  slides: boolean
  scroller?: HTMLElement
  /** Colour of the status bar's text while the page is in sight. */
  barText: ShallowRef<'black' | 'white'>
  handlers: { [Event in PageEvent]?: Set<PageEvents[Event]> }
  /** How to close what is open on the page, the latest last. The system's back belongs to it. */
  above: Set<() => void>
}

/** Open pages from the lowest to the one that is seen. */
const openPages = shallowReactive<Page[]>([])
/** Tab pages that were visited since the last relaunch. */
const keptTabs = new Map<Route, Page>()
/** All that is drawn, in the order of creation: covered pages, kept tabs and closing pages too. */
export const drawnPages = shallowReactive<Page[]>([])
export const topPage = () => openPages.at(-1)
followPageInSight(topPage)
export const levelOf = (page: Page) => openPages.indexOf(page)

export const pageKey: InjectionKey<Page> = Symbol('page')
/** The element that holds a page and what is fixed on it. */
export const frameKey: InjectionKey<Readonly<ShallowRef<HTMLElement | null>>> = Symbol('frame')
let lastId = 0

/** Routes of the open pages, the lowest first. */
export const stack = (): Route[] => openPages.map((page) => page.config.route)

// Events

function fire<Event extends PageEvent>(
  page: Page | undefined,
  event: Event,
  ...values: Parameters<PageEvents[Event]>
): unknown[] {
  return [...(page?.handlers[event] ?? [])].map((handler) => {
    try {
      return (handler as (...values: unknown[]) => unknown)(...values)
    } catch (error) {
      // A page's mistake must not leave the stack half changed.
      reportError(error)
      return undefined
    }
  })
}

function on<Event extends PageEvent>(event: Event, handler: PageEvents[Event]) {
  const page = inject(pageKey)
  if (!page) throw new Error(`A page event was asked for outside of a page: ${event}`)
  const handlers = (page.handlers[event] ??= new Set<never>() as never) as Set<PageEvents[Event]>
  handlers.add(handler)
  onScopeDispose(() => handlers.delete(handler))
  return page
}

/**
 * The page was created; its query arrives decoded. In a part of the page: at once. To read the
 * query, name the page: `onLoad<'subPackages/order/doorDetail'>(({ orderNumber }) => …)`.
 */
export function onLoad<At extends Route = never>(handler: (query: QueryOf<At>) => void) {
  const page = on('load', handler as PageEvents['load'])
  if (page.loaded) handler(page.query as QueryOf<At>)
}
/** The same query during the setup, for a page that keeps reading it. */
export function useQuery<At extends Route>() {
  const page = inject(pageKey)
  if (!page) throw new Error('useQuery was called outside of a page')
  return page.query as QueryOf<At>
}
/** The page comes into sight: opened, uncovered, or the app returned to the front. */
export const onShow = (handler: PageEvents['show']) => void on('show', handler)
/** The page is rendered and can be measured. */
export const onReady = (handler: PageEvents['ready']) => void on('ready', handler)
/** The page was covered, or the app went to the back. */
export const onHide = (handler: PageEvents['hide']) => void on('hide', handler)
/** The page is closed for good. */
export const onUnload = (handler: PageEvents['unload']) => void on('unload', handler)
/** Answer true to refuse the system's back. */
export const onBack = (handler: PageEvents['back']) => void on('back', handler)
export const onReachBottom = (handler: PageEvents['reachBottom']) => void on('reachBottom', handler)
/** Only on pages whose window settings allow it; `stopPullDownRefresh` ends it. */
export const onPullDownRefresh = (handler: PageEvents['pullDownRefresh']) =>
  void on('pullDownRefresh', handler)
/** Px from the top. */
export const onPageScroll = (handler: PageEvents['scroll']) => void on('scroll', handler)

/** How the frame around a page tells what happens to it. */
export const pageEvents = {
  created(page: Page, vnode: VNode) {
    page.published = proxyRefs(vnode.component?.exposed ?? {})
    page.loaded = true
    fire(page, 'load', page.query)
  },
  mounted(page: Page, scroller: HTMLElement) {
    page.scroller = scroller
    show(page)
    fire(page, 'ready')
  },
  begunAnew(page: Page) {
    if (page.shown) fire(page, 'show')
    fire(page, 'ready')
  },
  reachBottom: (page: Page) => fire(page, 'reachBottom'),
  pullDownRefresh: (page: Page) => fire(page, 'pullDownRefresh'),
  scrolled: (page: Page, top: number) => fire(page, 'scroll', top),
}

let appInFront = true

/** A page that opens behind another app is shown when this one returns to the front. */
function show(page = topPage()) {
  if (!page || page.shown || !appInFront) return
  page.shown = true
  fire(page, 'show')
}

function hide(page = topPage()) {
  if (!page?.shown) return
  page.shown = false
  fire(page, 'hide')
}

/** The app came to the front. */
export function showTopPage() {
  appInFront = true
  show()
}

let isAnew = false
/** For `onShow`: whether the page has been in sight all the time, and only loads anew. */
export const hasStayed = () => isAnew

/** What the page in sight shows has changed behind its back: it loads as if it had just come. */
export function showAnew() {
  const page = topPage()
  if (!page?.shown) return
  isAnew = true
  hide(page)
  show(page)
  isAnew = false
}

/** The app went to the back. */
export function hideTopPage() {
  hide()
  appInFront = false
}

// Other pages

/** The page that a component belongs to. Undefined for what stands above all pages. */
export const currentPage = () => (getCurrentInstance() ? inject(pageKey, undefined) : undefined)

function publishedBy<At extends keyof Published>(page: Page | undefined, routes: At[]) {
  if (!page || !routes.includes(page.config.route as At)) return undefined
  return page.published as Published[At]
}

/**
 * What the page below published, live. Undefined unless it is one of these: a link may open any
 * page over any other.
 */
export function below<At extends keyof Published>(...routes: [At, ...At[]]) {
  const page = currentPage() ?? topPage()
  return publishedBy(page && openPages[levelOf(page) - 1], routes)
}
export const $prePage = below

/** What the page in sight published, live. Undefined unless it is one of these. */
export const top = <At extends keyof Published>(...routes: [At, ...At[]]) =>
  publishedBy(topPage(), routes)

// Opening and closing. Every change waits for the one before it, and answers whether it was made.

let lastChange: Promise<unknown> = Promise.resolve()

function change(make: () => Promise<boolean> | boolean): Promise<boolean> {
  const made = lastChange.then(make).catch((error) => {
    reportError(error)
    return false
  })
  lastChange = made
  return made
}

/** A page that is still to come: others are in turn before it, or its code is on its way. */
interface Opening {
  by: 'push' | 'replace' | 'switchTab' | 'relaunch'
  address: string
  /** Begun by a page that must lead on, and would only begin it again. */
  leadsOn?: boolean
  /** Its code is late. The user may do something else meanwhile. */
  isStalled: boolean
  drop: () => void
}
const openings = shallowReactive(new Set<Opening>())

/** Ms until a late page shows that it is awaited, and until it is given up with a word. */
const stallsAfter = 400
const givenUpAfter = 10_000
/** The same for what was tapped outside of the app, where it can't be tapped again. */
const givenUpFromOutsideAfter = 60_000

/** Whoever goes elsewhere meanwhile doesn't want them any more. */
const drop = (...by: Opening['by'][]) =>
  [...openings].filter((opening) => by.includes(opening.by)).forEach((opening) => opening.drop())

/** The page in sight is about to be covered or closed: further taps on it would open more. */
export const isLeaving = computed(() =>
  [...openings].some(({ by, isStalled }) => by !== 'switchTab' && !isStalled),
)
export const isStalled = computed(() => [...openings].some((opening) => opening.isStalled))

/** Settles when the pages that were asked for stand, or won't come. */
export const opened = () => lastChange

/** Loads a page's code in its turn and hands it over, unless the page was dropped meanwhile. */
function open(
  by: Opening['by'],
  address: string,
  { route }: PageConfig,
  stand: (component: Component) => unknown,
): Promise<boolean> {
  // Whoever doesn't wait for a late page chose this one in its place.
  for (const other of openings) if (other.isStalled && other.by !== 'relaunch') other.drop()
  const asked = asking
  let drop = () => undefined as void
  const dropped = new Promise<undefined>((resolve) => (drop = () => resolve(undefined)))
  const opening: Opening = shallowReactive({
    ...{ by, address, leadsOn: asked.leadsOn },
    isStalled: false,
    drop: () => {
      openings.delete(opening)
      drop()
    },
  })
  openings.add(opening)
  return change(async () => {
    const component = openings.has(opening) && (await loadComponent(route, opening, dropped, asked))
    if (!openings.delete(opening) || !component) return false
    await stand(component)
    return true
  })
}

async function loadComponent(
  route: Route,
  opening: Opening,
  dropped: Promise<undefined>,
  { again, fromOutside }: Asking,
): Promise<Component | undefined> {
  const load = loaders[route]
  if (!load) return undefined
  const stalls = setTimeout(() => (opening.isStalled = true), again ? 0 : stallsAfter)
  let givesUp: ReturnType<typeof setTimeout> | undefined
  const tooLate = new Promise<never>((_, fail) => {
    givesUp = setTimeout(
      () => fail(new Failure('noAnswer', `Late: ${route}`)),
      fromOutside ? givenUpFromOutsideAfter : givenUpAfter,
    )
  })
  async function keepLoading(): Promise<Component> {
    try {
      return (await load!()).default
    } catch (error) {
      if (!fromOutside || !isMissingCode(error) || !openings.has(opening)) throw error
      await wait(retryAfter)
      return keepLoading()
    }
  }
  try {
    return await Promise.race([keepLoading(), dropped, tooLate])
  } catch (error) {
    const failure = failureIn(error)
    if (!again) toast(failure ? '页面加载失败，请检查网络后重试' : '页面加载失败')
    return undefined
  } finally {
    clearTimeout(stalls)
    clearTimeout(givesUp)
  }
}

// Leading on

/** Why a page is opened. */
interface Asking {
  /** Another one must lead to it. */
  leadsOn?: boolean
  /** The user has heard why it didn't open before. */
  again?: boolean
  /** It was tapped outside of the app. */
  fromOutside?: boolean
}
/** Of what is being opened just now. */
let asking: Asking = {}

function ask<Answer>(why: Asking, go: () => Answer) {
  asking = why
  try {
    return go()
  } finally {
    asking = {}
  }
}

/** Where pages lead that must not keep the user, until they have. At the start there is no page. */
const waysOn = new Map<Page | undefined, () => Promise<boolean>>()
const retryAfter = 3000

function shownOrLater(page: Page | undefined) {
  return new Promise<void>((resolve) => {
    const handlers = page && (page.handlers.show ??= new Set())
    const timer = setTimeout(goOn, retryAfter)
    function goOn() {
      clearTimeout(timer)
      handlers?.delete(goOn)
      resolve()
    }
    handlers?.add(goOn)
  })
}

/**
 * Leaves a page that has nothing more for the user: `leadOn(() => replace('…'))`. Where the code of
 * the next one can't be had, or a notification has laid another page over this one, it follows as
 * soon as it can. Answers false when the page was closed in another way.
 */
export async function leadOn(go: () => Promise<boolean>, from = topPage()): Promise<boolean> {
  if (from?.closed) return false
  waysOn.set(from, go)
  for (let again = false; waysOn.get(from) === go;) {
    if (from === topPage()) {
      if (await ask({ leadsOn: true, again }, go)) {
        waysOn.delete(from)
        return true
      }
      again = true
    }
    await shownOrLater(from)
  }
  return false
}

/** Runs when the user is back from the page in sight; at once where that is the only one. */
export function afterReturn(run: () => void) {
  const handlers = openPages.at(-2)?.handlers
  if (!handlers) return run()
  const shown = () => {
    handlers.show?.delete(shown)
    run()
  }
  ;(handlers.show ??= new Set()).add(shown)
}

/** Puts a page on the stack; settles once it is rendered. */
async function place({ config, query }: Target, component: Component, slides = false) {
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

const closeAll = (pages: Iterable<Page>) => [...pages].reverse().forEach((page) => close(page))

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

/** Closes every page, kept tabs too, and opens one alone, as soon as it can. */
export const relaunch: Opener<Route> = (route: Route, query?: object) =>
  relaunchAt(buildRoute(route, query))

async function relaunchAt(address: string): Promise<boolean> {
  const target = parseAddress(address)
  if (!target) return false
  if (!started) {
    firstAddress = address
    return firstPage
  }
  drop('push', 'replace', 'switchTab', 'relaunch')
  return leadOn(() =>
    open('relaunch', address, target.config, (component) => {
      closeAll(new Set([...keptTabs.values(), ...openPages]))
      return place(target, component)
    }),
  )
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

// The first page

let started = false
let firstAddress: string = buildRoute(app.entryPage)
let openFirst: (opened: Promise<boolean>) => void
const firstPage = new Promise<boolean>((resolve) => (openFirst = resolve))

/** Opens the entry page, or what was relaunched to while the app launched. */
export async function openFirstPage() {
  started = true
  openFirst(relaunchAt(firstAddress))
  await firstPage
}

/**
 * Opens what a link or a notification leads to. It comes above the app's first page, however late
 * that is, and is awaited until the user goes elsewhere.
 */
export async function openFromOutside<Answer>(go: () => Answer) {
  await firstPage
  return ask({ fromOutside: true }, go)
}

// What a page does to itself

/**
 * The page that a component belongs to. What the page plans for later dies with it. After a wait,
 * go on with its `push`, `replace` and `back`: they do nothing once the user has gone elsewhere.
 */
export function usePage() {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage was called outside of a page')
  const stops = new Set<() => void>()
  const stopAll = () => stops.forEach((stop) => stop())

  function plan(start: (run: () => void) => () => void, run: () => void) {
    if (page!.closed) return () => undefined
    // Unlike `onUnload` it also holds when the part of the page that planned it is gone.
    ;(page!.handlers.unload ??= new Set()).add(stopAll)
    const end = start(run)
    const stop = () => {
      end()
      stops.delete(stop)
    }
    stops.add(stop)
    return stop
  }

  const isInSight = () => page === topPage()
  const ifInSight = <Open extends (...to: never[]) => Promise<boolean>>(open: Open) =>
    ((...to) => (isInSight() ? open(...to) : Promise.resolve(false))) as Open

  return {
    push: ifInSight(push),
    replace: ifInSight(replace),
    /** Runs once, unless the page is closed before. Answers how to stop it. */
    pageTimer: (ms: number, run: () => void) => {
      const stop = plan(
        (once) => {
          const timer = setTimeout(once, ms)
          return () => clearTimeout(timer)
        },
        () => {
          stop()
          run()
        },
      )
      return stop
    },
    /** Runs again and again until the page is closed. Answers how to stop it. */
    pageInterval: (ms: number, run: () => void) =>
      plan((again) => {
        const timer = setInterval(again, ms)
        return () => clearInterval(timer)
      }, run),
    back: ifInSight(back),
    /** Leaves this page for the next, as soon as both can: `leadOn(() => replace('…'))`. */
    leadOn: (go: () => Promise<boolean>) => leadOn(go, page),
    setBarText: (color: 'black' | 'white') => void (page.barText.value = color),
    isOpen: () => !page.closed,
    isInSight,
  }
}

/** Px between the top of the page and an element of it, wherever the page is scrolled to. */
export function offsetInPage(element: Element): number {
  const scroller = element.closest('.page-scroller')
  if (!scroller) return 0
  const { top } = element.getBoundingClientRect()
  return top - scroller.getBoundingClientRect().top + scroller.scrollTop
}

/**
 * Rows that don't fill a page can't be scrolled to their end. What this answers tells the page,
 * whenever rows were added, that the end is in sight already.
 */
export function useShortPage() {
  const page = currentPage()
  return async () => {
    await nextTick()
    const scroller = page?.scroller
    if (page?.closed || !scroller || scroller.scrollHeight > scroller.clientHeight) return
    fire(page, 'reachBottom')
  }
}

/** Px from the top of the page in sight. */
export function scrollTo(offset: number, smooth = true) {
  topPage()?.scroller?.scrollTo({ top: offset, behavior: smooth ? 'smooth' : 'instant' })
}

/** Grows with every call; the frame of a refreshing page ends its indicator. */
export const refreshEnds = shallowRef(0)
export const stopPullDownRefresh = () => void refreshEnds.value++
