/**
 * For the browser: takes away what the oldest browsers that the README names don't have yet, and
 * what one would like to write. Syntax and styles are the build's to hold.
 */
export function forgetNewerAbilities() {
  const newer: [owner: object, ...names: string[]][] = [
    [URLSearchParams.prototype, 'size'],
    // Not `parse` and `checkVisibility`, which Playwright's sockets and the journeys need.
    [URL, 'canParse'],
    [AbortSignal, 'any'],
    [Promise, 'withResolvers', 'try'],
    [Object, 'groupBy'],
    [Map, 'groupBy'],
    [Map.prototype, 'getOrInsert', 'getOrInsertComputed'],
    [Array, 'fromAsync'],
    [RegExp, 'escape'],
    [Set.prototype, 'union', 'intersection', 'difference', 'symmetricDifference'],
    [Set.prototype, 'isSubsetOf', 'isSupersetOf', 'isDisjointFrom'],
    [Uint8Array, 'fromBase64', 'fromHex'],
    [Uint8Array.prototype, 'toBase64', 'toHex'],
    [Blob.prototype, 'bytes'],
    [Response.prototype, 'bytes'],
    [Document.prototype, 'startViewTransition'],
    [Element.prototype, 'moveBefore', 'getHTML', 'setHTMLUnsafe'],
    [window, 'Iterator', 'Temporal', 'URLPattern', 'CloseWatcher', 'scheduler'],
  ]
  for (const [owner, ...names] of newer)
    for (const name of names) Reflect.deleteProperty(owner, name)
}
