/** What a page hears: that it comes into sight, is scrolled, is closed. */
import { inject, onScopeDispose, proxyRefs, type VNode } from 'vue'
import type { Route } from '@/app.config'
import type { Query } from '../address'
import type { QueryOf } from '../routes'
import { pageKey, topPage, type Page } from './stack'

/** Who asked to go back. Only the system can be refused. */
export type BackSource = 'system' | 'page'

export interface PageEvents {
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

export type PageEvent = keyof PageEvents

export function fire<Event extends PageEvent>(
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
export function show(page = topPage()) {
  if (!page || page.shown || !appInFront) return
  page.shown = true
  fire(page, 'show')
}

export function hide(page = topPage()) {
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
