import { existsSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'
import { pages } from '../src/app.config.ts'

const root = resolve(import.meta.dirname, '..')

/** A page's file stands at its route. */
export const pageFile = (route: string) => `/src/${route}.vue`
export const builtPages = () => pages.filter(({ route }) => existsSync(root + pageFile(route)))

/** `virtual:pages`: route → the function that loads the page's code. */
export function pagesPlugin(): Plugin {
  const id = 'virtual:pages'
  const isPage = (file: string) =>
    pages.some(({ route }) => file.replaceAll('\\', '/') === root + pageFile(route))
  return {
    name: 'pages',
    resolveId: (source) => (source === id ? `\0${id}` : undefined),
    load(resolved) {
      if (resolved !== `\0${id}`) return
      const loaders = builtPages().map(
        ({ route }) => `  '${route}': () => import('${pageFile(route)}'),`,
      )
      return `export default {\n${loaders.join('\n')}\n}`
    },
    // State lives in modules: a second copy of one beside the first would break the app.
    handleHotUpdate({ file, server }) {
      if (!/\/src\/.*\.ts$/.test(file) || file.endsWith('.test.ts')) return
      server.ws.send({ type: 'full-reload' })
      return []
    },
    configureServer(server) {
      const renew = (file: string) => {
        if (!isPage(file)) return
        const module = server.moduleGraph.getModuleById(`\0${id}`)
        if (module) server.moduleGraph.invalidateModule(module)
        server.ws.send({ type: 'full-reload' })
      }
      server.watcher.on('add', renew).on('unlink', renew)
    },
  }
}
