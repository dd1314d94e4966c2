import type { Plugin } from 'vite'
import { pages, type Route } from '../src/app.config.ts'

const table = (routes: Route[]) =>
  `{\n${routes.map((route) => `  '${route}': () => import('/src/${route}.vue'),`).join('\n')}\n}`

/**
 * `virtual:pages`: route → the function that loads the page's code, whose file stands at the route.
 * Built, that table names a thousand files. So the app starts with the rows of its `first` pages,
 * and the others come with the first page that is none of them.
 */
export function pagesPlugin({ first }: { first: Route[] }): Plugin {
  const later = pages.map(({ route }) => route).filter((route) => !first.includes(route))
  const modules = new Map([
    [
      '\0virtual:pages',
      `import { pages } from '/src/app.config.ts'
      const first = ${table(first)}
      let later
      const load = async (route) => (later ??= await import('virtual:later-pages')).default[route]()
      export default Object.fromEntries(
        pages.map(({ route }) => [route, first[route] ?? (() => load(route))]),
      )`,
    ],
    ['\0virtual:later-pages', `export default ${table(later)}`],
  ])
  return {
    name: 'pages',
    resolveId: (source) => (modules.has(`\0${source}`) ? `\0${source}` : undefined),
    load: (id) => modules.get(id),
    // The bundler wraps every `import()` of the built app in this function.
    transform(code, id) {
      if (id !== '\0vite/preload-helper.js') return
      return `import { loadCode } from '/src/host/connections.ts'
        ${code.replace('export const __vitePreload =', 'const load =')}
        export const __vitePreload = (...given) => loadCode(() => load(...given))`
    },
    // State lives in modules: a second copy of one beside the first would break the app.
    handleHotUpdate({ file, server }) {
      if (!/\/src\/.*\.ts$/.test(file) || file.endsWith('.test.ts')) return
      server.ws.send({ type: 'full-reload' })
      return []
    },
  }
}
