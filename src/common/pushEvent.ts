/** Opens the page of a tapped notification, from the first call of the process on. */
export function pushEvent() {
  // The listeners follow.
}
