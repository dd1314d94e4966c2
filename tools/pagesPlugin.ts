import type { Plugin } from 'vite'
import { pages } from '../src/app.config.ts'

/** `virtual:pages`: route → the function that loads the page's code, whose file stands at the route. */
export function pagesPlugin(): Plugin {
  const id = 'virtual:pages'
  return {
    name: 'pages',
    resolveId: (source) => (source === id ? `\0${id}` : undefined),
    load(resolved) {
      if (resolved !== `\0${id}`) return
      const loaders = pages.map(({ route }) => `  '${route}': () => import('/src/${route}.vue'),`)
      return `export default {\n${loaders.join('\n')}\n}`
    },
    // State lives in modules: a second copy of one beside the first would break the app.
    handleHotUpdate({ file, server }) {
      if (!/\/src\/.*\.ts$/.test(file) || file.endsWith('.test.ts')) return
      server.ws.send({ type: 'full-reload' })
      return []
    },
  }
}
