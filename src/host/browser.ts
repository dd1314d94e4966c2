import { leavesPhone } from './device'

/** Leaves the app for a web page of its own, such as a download or a store. */
export function openInBrowser(address: string) {
  leavesPhone('browser', address)
  window.open(address, '_blank', 'noopener')
}

/** As if a link were tapped: the phone takes it, and the app stays where it is. */
export const followLink = (link: { href: string; download?: string }) =>
  Object.assign(document.createElement('a'), link).click()
