/** What stands in a field behind the text that was sent from it: that is the next one already. */
export const typedSince = (sent: string, now: string) =>
  now.startsWith(sent) ? now.slice(sent.length) : now
