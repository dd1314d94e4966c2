/** The open pages, and what they show each other. */
import {
  getCurrentInstance,
  inject,
  shallowReactive,
  type Component,
  type InjectionKey,
  type ShallowRef,
} from 'vue'
import type { PageConfig, Route } from '@/app.config'
import type { Query } from '../address'
import { followPageInSight } from '../overlays'
import type { Published } from '../routes'
import type { PageEvent, PageEvents } from './events'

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
export const openPages = shallowReactive<Page[]>([])
/** Tab pages that were visited since the last relaunch. */
export const keptTabs = new Map<Route, Page>()
/** All that is drawn, in the order of creation: covered pages, kept tabs and closing pages too. */
export const drawnPages = shallowReactive<Page[]>([])
export const topPage = () => openPages.at(-1)
followPageInSight(topPage)
export const levelOf = (page: Page) => openPages.indexOf(page)

export const pageKey: InjectionKey<Page> = Symbol('page')
/** The element that holds a page and what is fixed on it. */
export const frameKey: InjectionKey<Readonly<ShallowRef<HTMLElement | null>>> = Symbol('frame')

/** Routes of the open pages, the lowest first. */
export const stack = (): Route[] => openPages.map((page) => page.config.route)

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
