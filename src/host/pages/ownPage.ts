/** What a page does to itself. */
import { inject, nextTick, shallowRef } from 'vue'
import { fire } from './events'
import { leadOn } from './leadOn'
import { currentPage, pageKey, topPage } from './stack'
import { back, push, replace } from './ways'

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
