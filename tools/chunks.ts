import { resolve } from 'node:path'
import { normalizePath, type Rolldown } from 'vite'
import { pages, type Route } from '../src/app.config.ts'

const pathOf = (file: string) => normalizePath(resolve(import.meta.dirname, '..', file))

/** Whether a document loads a module when it starts, or with `ever` at any time. */
function loads(document: string, module: string, context: Rolldown.ChunkingContext, ever = false) {
  const importers = new Set([module])
  for (const id of importers) {
    const info = context.getModuleInfo(id)
    info?.importers.forEach((by) => importers.add(by))
    if (ever) info?.dynamicImporters.forEach((by) => importers.add(by))
  }
  return importers.has(pathOf(document))
}

const isOnWebPage = (id: string, context: Rolldown.ChunkingContext) =>
  ['hybrid/html/shareView.html', 'hybrid/html/assistant.html'].some((page) =>
    loads(page, id, context, true),
  )

/** A file of what the app starts with. */
const start = (
  name: string,
  takes: (id: string, context: Rolldown.ChunkingContext) => boolean = () => true,
): Rolldown.CodeSplittingGroup => ({
  name: (id, context) => (loads('index.html', id, context) && takes(id, context) ? name : null),
  debugName: name,
  tags: ['$initial'],
})

const routes = new Map(pages.map(({ route }) => [pathOf(`src/${route}.vue`), route]))
const users = new Map<string, Set<Route>>()

/** The pages that can't open without a module. */
function usersOf(module: string, context: Rolldown.ChunkingContext) {
  const known = users.get(module)
  if (known) return known
  const importers = new Set([module])
  for (const id of importers)
    context.getModuleInfo(id)?.importers.forEach((by) => importers.add(by))
  const found = new Set([...importers].flatMap((id) => routes.get(id) ?? []))
  users.set(module, found)
  return found
}

/** A file of what many pages need, and whoever `needsIt` as well. */
const common = (
  name: string,
  needsIt: (id: string, context: Rolldown.ChunkingContext) => boolean = () => true,
): Rolldown.CodeSplittingGroup => ({
  name(id, context) {
    // All of Vant would come along: its controls have one index, which each page imports.
    if (/vant\/.*\.mjs$/.test(id)) return null
    return usersOf(id, context).size >= 15 && needsIt(id, context) ? name : null
  },
  debugName: name,
})

/**
 * Which code shares a file. Left alone, the bundler makes a file for every set of pages that use
 * something, and each costs a request. The first group that wants a module gets it.
 */
export const groups: Rolldown.CodeSplittingGroup[] = [
  // Apart from the app's own start, which must not run in the frame or on a web page.
  start('shared', (id, context) => loads('device.html', id, context) || isOnWebPage(id, context)),
  start('app'),
  // What nearly every page needs.
  {
    name: 'controls',
    test: /vant\/es\/(utils|composables|style|badge|icon|loading|overlay|popup|checkbox)\//,
  },
  // Nor may what a web page shares lie beside what needs the app.
  common('web', isOnWebPage),
  common('login', (...module) => usersOf(...module).has('subPackages/login/other')),
  common('coach', (...module) => usersOf(...module).has('pages/coach/index')),
  common('common'),
]
