import { leavesPhone } from './device'

/** Leaves the app for a web page of its own, such as a download or a store. */
export function openInBrowser(address: string) {
  leavesPhone('browser', address)
  window.open(address, '_blank', 'noopener')
}
