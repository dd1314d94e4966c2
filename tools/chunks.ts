import { resolve } from 'node:path'
import { normalizePath, type Rolldown } from 'vite'
import { app } from '../src/app.config.ts'

const pathOf = (file: string) => normalizePath(resolve(import.meta.dirname, '..', file))

/** The files that load a module when they start, or with `ever` at any time. */
function usersOf(module: string, context: Rolldown.ChunkingContext, ever = false) {
  const users = new Set([module])
  for (const id of users) {
    // It names all of Vant's controls, and whoever imports it loads only a few.
    if (id.endsWith('/vant/es/index.mjs')) continue
    const info = context.getModuleInfo(id)
    info?.importers.forEach((by) => users.add(by))
    if (ever) info?.dynamicImporters.forEach((by) => users.add(by))
  }
  return users
}

const webPages = ['hybrid/html/shareView.html', 'hybrid/html/assistant.html'].map(pathOf)

/** Whether the phone's frame or a web page loads a module. The app's own start must not run there. */
function isElsewhere(module: string, context: Rolldown.ChunkingContext) {
  if (usersOf(module, context).has(pathOf('device.html'))) return true
  const users = usersOf(module, context, true)
  return webPages.some((page) => users.has(page))
}

/** A file of what the app starts with. */
const start = (
  name: string,
  takes: (id: string, context: Rolldown.ChunkingContext) => boolean = () => true,
): Rolldown.CodeSplittingGroup => ({
  name: (id, context) =>
    usersOf(id, context).has(pathOf('index.html')) && takes(id, context) ? name : null,
  debugName: name,
  tags: ['$initial'],
})

export const login = [
  'src/subPackages/login/guide.vue',
  'src/subPackages/login/other.vue',
  'src/host/CarrierPage.vue',
]

/** What comes after the start, for nearly everybody. */
const firstSteps = {
  login,
  chat: ['src/chat/common.ts', 'src/chat/globalTimLogin.ts'],
  coach: [`src/${app.entryPage}.vue`],
  tabs: app.preload.map((route) => `src/${route}.vue`),
}

/**
 * Which code shares a file. Left alone, the bundler makes a file for every set of pages that use
 * something, and each costs a request. The first group that wants a module gets it.
 */
export const groups: Rolldown.CodeSplittingGroup[] = [
  start('shared', isElsewhere),
  start('app'),
  // What nearly every page needs.
  {
    name: 'controls',
    test: /vant\/es\/(utils|composables|style|badge|icon|loading|overlay|popup|checkbox)\//,
  },
  // A file for each of the first steps, and one for what the same ones of them share.
  {
    name(id, context) {
      if (isElsewhere(id, context)) return null
      const users = usersOf(id, context)
      const steps = Object.entries(firstSteps).filter(([, files]) =>
        files.some((file) => users.has(pathOf(file))),
      )
      return steps.map(([name]) => name).join('_') || null
    },
    debugName: 'first steps',
    // They would all go to the first file that needs them.
    includeDependenciesRecursively: false,
  },
]
