import { settings } from '@/settings'
import { leavesPhone } from './device'

/** An address as the browser reads it, if it is one. */
export function parsedUrl(address: string) {
  try {
    return new URL(address, location.href)
  } catch (error) {
    if (error instanceof TypeError) return undefined
    throw error
  }
}

/** Whether an address leads to the server that the app came from, or to the app's own web site. */
export const isOwnSite = (address: string) =>
  [location.href, settings.h5URL].some(
    (own) => parsedUrl(own)?.origin === parsedUrl(address)?.origin,
  )

/** Leaves the app for a web page of its own, such as a download or a store. */
export function openInBrowser(address: string) {
  leavesPhone('browser', address)
  window.open(address, '_blank', 'noopener')
}

/** It is no user who leaves. */
let isUnasked = false

/** As if a link were tapped: the phone takes it, and the app stays where it is. */
export function followLink(link: { href: string; download?: string }) {
  isUnasked = true
  Object.assign(document.createElement('a'), link).click()
  isUnasked = false
}

/** The app itself is about to leave, for good. */
export const leaveUnasked = () => void (isUnasked = true)

/**
 * Has the browser ask before the user leaves the app, while that would end something. It takes a phone
 * call for leaving, too, and nothing may stand before a call for help.
 */
export const askBeforeLeaving = (wouldEnd: () => boolean) =>
  addEventListener('beforeunload', (event) => {
    if (wouldEnd() && !isUnasked) event.preventDefault()
  })
