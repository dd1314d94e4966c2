/** Handles a box's Enter key: it sends, but not while it picks a word that is being spelled. */
export const onSendKey = (send: () => unknown) => (event: KeyboardEvent) => {
  // On iOS only the old code tells that.
  if (event.isComposing || event.keyCode === 229) return
  event.preventDefault()
  void send()
}
