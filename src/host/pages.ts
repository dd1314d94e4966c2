import {
  getCurrentInstance,
  inject,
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
import { app, type PageConfig, type Route } from '@/app.config'
import { buildRoute, parseAddress, type Query } from './address'
import { hideLoading, showLoading, toast } from './overlays'

export { buildRoute, type Query }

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
  closed: boolean
  /** Slides in and out; tab switches and relaunches don't. */
  slides: boolean
  scroller?: HTMLElement
  /** Colour of the status bar's text while the page is in sight. */
  barText: ShallowRef<'black' | 'white'>
  handlers: { [Event in PageEvent]?: Set<PageEvents[Event]> }
  opened: () => void
}

/** Open pages from the lowest to the one that is seen. */
const stack = shallowReactive<Page[]>([])
/** Tab pages that were visited since the last relaunch. */
const keptTabs = new Map<Route, Page>()
/** All that is drawn, in the order of creation: covered pages, kept tabs and closing pages too. */
export const drawnPages = shallowReactive<Page[]>([])
export const topPage = () => stack.at(-1)
export const levelOf = (page: Page) => stack.indexOf(page)

export const pageKey: InjectionKey<Page> = Symbol('page')
/** The element that holds a page and what is fixed on it. */
export const frameKey: InjectionKey<Readonly<ShallowRef<HTMLElement | null>>> = Symbol('frame')
let lastId = 0

/** Routes of the open pages, the lowest first. */
export const stackRoutes = (): Route[] => stack.map((page) => page.config.route)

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

/** The page was created; its query arrives decoded. In a part of the page: at once. */
export function onLoad(handler: PageEvents['load']) {
  const page = on('load', handler)
  if (page.loaded) handler(page.query)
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
    if (page === topPage()) fire(page, 'show')
    fire(page, 'ready')
    page.opened()
  },
  reachBottom: (page: Page) => fire(page, 'reachBottom'),
  pullDownRefresh: (page: Page) => fire(page, 'pullDownRefresh'),
  scrolled: (page: Page, top: number) => fire(page, 'scroll', top),
}

/** The app came to the front or went to the back. */
export const showTopPage = () => void fire(topPage(), 'show')
export const hideTopPage = () => void fire(topPage(), 'hide')

// Other pages

const currentPage = () => (getCurrentInstance() ? inject(pageKey, undefined) : undefined)

/** What the page below published, live. Undefined when the page stands alone. */
export function below<Published extends object>(): Published | undefined {
  const page = currentPage() ?? topPage()
  const level = page ? stack.indexOf(page) : -1
  return stack[level - 1]?.published as Published | undefined
}

/** What the page in sight published, live. */
export function top<Published extends object>(): Published | undefined {
  return topPage()?.published as Published | undefined
}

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

export const isBuilt = (route: Route) => route in loaders
let unbuiltPage: Component | undefined

/** What a route opens whose page doesn't stand yet. */
export function setUnbuiltPage(component: Component) {
  unbuiltPage = component
}

/** A page whose code is still on its way; going back drops it. */
let opening: { address: string; drop: () => void } | undefined

async function loadComponent(address: string, route: Route): Promise<Component | undefined> {
  const load = loaders[route]
  if (!load) return unbuiltPage
  const dropped = new Promise<undefined>((resolve) => {
    opening = { address, drop: () => resolve(undefined) }
  })
  const spinner = setTimeout(showLoading, 400)
  try {
    return await Promise.race([load().then((module) => module.default), dropped])
  } catch {
    toast('页面加载失败，请检查网络后重试')
    return undefined
  } finally {
    clearTimeout(spinner)
    hideLoading()
    opening = undefined
  }
}

/** Puts a page on the stack; settles once it is rendered. */
function place(config: PageConfig, query: Query, component: Component, slides: boolean) {
  return new Promise<void>((opened) => {
    const page: Page = {
      id: ++lastId,
      config,
      query,
      component,
      loaded: false,
      closed: false,
      slides,
      barText: shallowRef(config.window.barText),
      handlers: {},
      opened,
    }
    if (config.isTabBar) keptTabs.set(config.route, page)
    stack.push(page)
    drawnPages.push(page)
  })
}

/** Ms that a closing page still needs the screen for; see the transition in PageFrame. */
const slideTime = 320

function close(page: Page, slides = false) {
  fire(page, 'unload')
  page.closed = true
  page.slides = slides
  keptTabs.delete(page.config.route)
  const level = stack.indexOf(page)
  if (level >= 0) stack.splice(level, 1)
  const erase = () => drawnPages.splice(drawnPages.indexOf(page), 1)
  if (slides && !matchMedia('(prefers-reduced-motion: reduce)').matches) {
    closing.value = page
    setTimeout(erase, slideTime)
  } else {
    erase()
  }
}

/** The page that slides out above the one it uncovers. */
export const closing = shallowRef<Page>()

const closeAll = (pages: Iterable<Page>) => [...pages].reverse().forEach((page) => close(page))

/** Opens a page on top of the stack. */
export function push(address: string): Promise<boolean> {
  const target = parseAddress(address)
  if (!target || target.config.isTabBar || opening?.address === address) {
    return Promise.resolve(false)
  }
  return change(async () => {
    const component = await loadComponent(address, target.config.route)
    if (!component) return false
    fire(topPage(), 'hide')
    await place(target.config, target.query, component, true)
    return true
  })
}

/** Opens a page in place of the one in sight. */
export function replace(address: string): Promise<boolean> {
  const target = parseAddress(address)
  if (!target || target.config.isTabBar) return Promise.resolve(false)
  return change(async () => {
    const component = await loadComponent(address, target.config.route)
    if (!component) return false
    const old = topPage()
    if (old) close(old)
    await place(target.config, target.query, component, false)
    return true
  })
}

/** Closes every page, kept tabs too, and opens one alone. */
export function relaunch(address: string): Promise<boolean> {
  const target = parseAddress(address)
  if (!target) return Promise.resolve(false)
  if (!started) {
    firstAddress = address
    return firstPage
  }
  opening?.drop()
  return change(async () => {
    const component = await loadComponent(address, target.config.route)
    if (!component) return false
    closeAll(new Set([...keptTabs.values(), ...stack]))
    await place(target.config, target.query, component, false)
    return true
  })
}

/** Closes every page that is no tab and shows the tab, created at its first visit. */
export function switchTab(address: string): Promise<boolean> {
  const target = parseAddress(address)
  if (!target?.config.isTabBar) return Promise.resolve(false)
  return change(async () => {
    const { route } = target.config
    const component = keptTabs.get(route)?.component ?? (await loadComponent(address, route))
    if (!component) return false
    if (topPage()?.config.route === route) return true
    if (topPage()?.config.isTabBar) fire(topPage(), 'hide')
    closeAll(stack.filter((page) => !page.config.isTabBar))
    stack.length = 0
    const kept = keptTabs.get(route)
    if (kept) {
      stack.push(kept)
      fire(kept, 'show')
    } else {
      await place(target.config, {}, component, false)
    }
    return true
  })
}

/** Closes pages from the top down to the first page at the most. */
export function back(pages = 1): Promise<boolean> {
  opening?.drop()
  return change(() => {
    const count = Math.min(pages, stack.length - 1)
    if (count < 1) return false
    fire(topPage(), 'back', 'page')
    const leaving = stack.slice(-count).reverse()
    leaving.forEach((page, index) => close(page, index === 0))
    fire(topPage(), 'show')
    return true
  })
}

/** The system's back. False: nothing holds it, so it leaves the app. */
export function systemBack(): boolean {
  if (opening) {
    opening.drop()
    return true
  }
  const page = topPage()
  if (fire(page, 'back', 'system').includes(true)) return true
  if (!page || page.config.isQuit || stack.length < 2) return false
  void back()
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
  openFirst(relaunch(firstAddress))
  await firstPage
  for (const route of app.preload) void loaders[route]?.().catch(() => undefined)
}

// What a page does to itself

/**
 * The page that a component belongs to. What the page plans for later dies with it, and after a
 * wait its `back` closes nothing when the user was faster.
 */
export function usePage() {
  const page = inject(pageKey)
  if (!page) throw new Error('usePage was called outside of a page')
  const stops = new Set<() => void>()
  onUnload(() => stops.forEach((stop) => stop()))

  function plan(start: (run: () => void) => () => void, run: () => void) {
    if (page!.closed) return () => undefined
    const end = start(run)
    const stop = () => {
      end()
      stops.delete(stop)
    }
    stops.add(stop)
    return stop
  }

  return {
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
    /** Closes this page, if it is still the one in sight. */
    back: (pages = 1) => (page === topPage() ? back(pages) : Promise.resolve(false)),
    setBarText: (color: 'black' | 'white') => void (page.barText.value = color),
    isOpen: () => !page.closed,
    isInSight: () => page === topPage(),
  }
}

/** Px between the top of the page and an element of it, wherever the page is scrolled to. */
export function offsetInPage(element: Element): number {
  const scroller = element.closest('.page-scroller')
  if (!scroller) return 0
  const { top } = element.getBoundingClientRect()
  return top - scroller.getBoundingClientRect().top + scroller.scrollTop
}

/** Px from the top of the page in sight. */
export function scrollTo(offset: number, smooth = true) {
  topPage()?.scroller?.scrollTo({ top: offset, behavior: smooth ? 'smooth' : 'instant' })
}

/** Grows with every call; the frame of a refreshing page ends its indicator. */
export const refreshEnds = shallowRef(0)
export const stopPullDownRefresh = () => void refreshEnds.value++
