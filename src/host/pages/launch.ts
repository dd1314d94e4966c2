/** The first page, alone on the stack, and what comes above it from outside. */
import { app, type Route } from '@/app.config'
import { buildRoute, parseAddress } from '../address'
import type { Opener } from '../routes'
import { leadOn } from './leadOn'
import { keptTabs, openPages } from './stack'
import { ask, drop, open } from './turns'
import { closeAll, place } from './ways'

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
