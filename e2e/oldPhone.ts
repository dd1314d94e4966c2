/**
 * For the browser: takes away what one would like to write and the oldest browsers that the README
 * names don't have yet. Syntax and styles are the build's to hold. What Playwright needs stays.
 */
export function forgetNewerAbilities() {
  const newer: [owner: object, ...names: string[]][] = [
    [URLSearchParams.prototype, 'size'],
    [URL, 'canParse'],
    [Promise, 'withResolvers', 'try'],
    [Object, 'groupBy'],
    [Map, 'groupBy'],
    [Array, 'fromAsync'],
    [RegExp, 'escape'],
    [Set.prototype, 'union', 'intersection', 'difference', 'symmetricDifference'],
    [Set.prototype, 'isSubsetOf', 'isSupersetOf', 'isDisjointFrom'],
  ]
  for (const [owner, ...names] of newer)
    for (const name of names) Reflect.deleteProperty(owner, name)
}
