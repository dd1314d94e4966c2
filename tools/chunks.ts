import { resolve } from 'node:path'
import { normalizePath, type Rolldown } from 'vite'

/** Whether a document loads a module when it starts. */
function startsWith(document: string, module: string, context: Rolldown.ChunkingContext) {
  const importers = new Set([module])
  for (const id of importers)
    context.getModuleInfo(id)?.importers.forEach((by) => importers.add(by))
  return importers.has(normalizePath(resolve(import.meta.dirname, '..', document)))
}

/** The file of what all these documents start with. */
const start = (name: string, ...documents: string[]): Rolldown.CodeSplittingGroup => ({
  name: (id, context) =>
    documents.every((document) => startsWith(document, id, context)) ? name : null,
  debugName: name,
  tags: ['$initial'],
})

/**
 * Which code shares a file. Left alone, the bundler makes a file for every set of pages that use
 * something, and each costs a request. The first group that wants a module gets it.
 */
export const groups: Rolldown.CodeSplittingGroup[] = [
  // Apart from the app's own start, which must not run in the frame.
  start('shared', 'index.html', 'device.html'),
  start('app', 'index.html'),
  // What nearly every page needs.
  {
    name: 'controls',
    test: /vant\/es\/(utils|composables|style|badge|icon|loading|overlay|popup|checkbox)\//,
  },
]
