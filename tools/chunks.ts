import { resolve } from 'node:path'
import { normalizePath, type Rolldown } from 'vite'

/** Whether a document loads a module when it starts, or with `ever` at any time. */
function loads(document: string, module: string, context: Rolldown.ChunkingContext, ever = false) {
  const importers = new Set([module])
  for (const id of importers) {
    const info = context.getModuleInfo(id)
    info?.importers.forEach((by) => importers.add(by))
    if (ever) info?.dynamicImporters.forEach((by) => importers.add(by))
  }
  return importers.has(normalizePath(resolve(import.meta.dirname, '..', document)))
}

const webPages = ['hybrid/html/shareView.html', 'hybrid/html/assistant.html']

/** A file of what the app starts with. */
const start = (
  name: string,
  takes: (id: string, context: Rolldown.ChunkingContext) => boolean = () => true,
): Rolldown.CodeSplittingGroup => ({
  name: (id, context) => (loads('index.html', id, context) && takes(id, context) ? name : null),
  debugName: name,
  tags: ['$initial'],
})

/**
 * Which code shares a file. Left alone, the bundler makes a file for every set of pages that use
 * something, and each costs a request. The first group that wants a module gets it.
 */
export const groups: Rolldown.CodeSplittingGroup[] = [
  // Apart from the app's own start, which must not run in the frame or on a web page.
  start(
    'shared',
    (id, context) =>
      loads('device.html', id, context) || webPages.some((page) => loads(page, id, context, true)),
  ),
  start('app'),
  // What nearly every page needs.
  {
    name: 'controls',
    test: /vant\/es\/(utils|composables|style|badge|icon|loading|overlay|popup|checkbox)\//,
  },
]
