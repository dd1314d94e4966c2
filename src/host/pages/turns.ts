/** Pages come and go one after the other, each once its code is there. */
import { computed, shallowReactive, type Component, type ComponentOptions } from 'vue'
import loaders from 'virtual:pages'
import type { PageConfig, Route } from '@/app.config'
import { Failure, failureIn, isMissingCode } from '../failure'
import { toast } from '../overlays'
import { wait } from '../wait'

declare module 'vue' {
  interface ComponentCustomOptions {
    /** Asked each time before the page opens. Whoever answers false has told the user why. */
    mayOpen?: () => Promise<boolean>
  }
}

let lastChange: Promise<unknown> = Promise.resolve()

export function change(make: () => Promise<boolean> | boolean): Promise<boolean> {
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
export const openings = shallowReactive(new Set<Opening>())

/** Ms until a late page shows that it is awaited, and until it is given up with a word. */
const stallsAfter = 400
const givenUpAfter = 10_000
/** The same for what was tapped outside of the app, where it can't be tapped again. */
const givenUpFromOutsideAfter = 60_000
/** Ms until the next try of what must come. */
export const retryAfter = 3000

/** Whoever goes elsewhere meanwhile doesn't want them any more. */
export const drop = (...by: Opening['by'][]) =>
  [...openings].filter((opening) => by.includes(opening.by)).forEach((opening) => opening.drop())

/** The page in sight is about to be covered or closed: further taps on it would open more. */
export const isLeaving = computed(() =>
  [...openings].some(({ by, isStalled }) => by !== 'switchTab' && !isStalled),
)
export const isStalled = computed(() => [...openings].some((opening) => opening.isStalled))

/** Settles when the pages that were asked for stand, or won't come. */
export const opened = () => lastChange

/** Loads a page's code in its turn and hands it over, unless the page was dropped meanwhile. */
export function open(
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
    const component = await Promise.race([keepLoading(), dropped, tooLate])
    const { mayOpen } = (component ?? {}) as ComponentOptions
    return !mayOpen || (await mayOpen()) ? component : undefined
  } catch (error) {
    const failure = failureIn(error)
    if (!again) toast(failure ? '页面加载失败，请检查网络后重试' : '页面加载失败')
    return undefined
  } finally {
    clearTimeout(stalls)
    clearTimeout(givesUp)
  }
}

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

export function ask<Answer>(why: Asking, go: () => Answer) {
  asking = why
  try {
    return go()
  } finally {
    asking = {}
  }
}
