import { gzipSync } from 'node:zlib'
import { build, type Rolldown } from 'vite'
import { pages } from '../../src/app.config.ts'
import { kilobytes, type Measurements } from '../slowPhone.ts'

/** What the app itself is made of, and the controls that come one by one. */
const ground = /^(@vue\/|@vueuse\/|@vant\/use$|vant$|pinia$|dayjs$)/
const libraryOf = (module: string) => /node_modules\/((?:@[^/]+\/)?[^/]+)/.exec(module)?.[1] ?? []
const librariesIn = (modules: Iterable<string>) =>
  new Set([...modules].flatMap(libraryOf).filter((name) => !ground.test(name)))

/** These and all that they lead to. */
function reach(starts: string[], next: (from: string) => readonly string[]) {
  const reached = new Set(starts)
  for (const from of reached) next(from).forEach((to) => reached.add(to))
  return reached
}

export default {
  /** Which pages can't open without a library. One that none needs is loaded when it is used. */
  async libraries() {
    const imports = new Map<string, readonly string[]>()
    const graph: Rolldown.Plugin = {
      name: 'graph',
      buildEnd() {
        for (const id of this.getModuleIds()) imports.set(id, this.getModuleInfo(id)!.importedIds)
      },
    }
    const built = await build({ logLevel: 'error', plugins: [graph], build: { write: false } })
    const files = (built as Rolldown.RolldownOutput).output.filter((file) => file.type === 'chunk')
    const file = (name: string) => files.find(({ fileName }) => fileName === name)!
    const fileWith = (module: string) => files.find(({ moduleIds }) => moduleIds.includes(module))!
    const module = (end: string) => [...imports.keys()].find((id) => id.endsWith(`/src/${end}`))!

    const needs = pages.map(({ route }) => {
      const own = [module('main.ts'), module(`${route}.vue`)]
      const names = own.map((id) => fileWith(id).fileName)
      const loaded = [...reach(names, (name) => file(name).imports)].map(file)
      return {
        route,
        loads: librariesIn(loaded.flatMap(({ moduleIds }) => moduleIds)),
        uses: librariesIn(reach(own, (id) => imports.get(id) ?? [])),
      }
    })
    const idle = needs.flatMap(({ route, loads, uses }) =>
      [...loads].filter((name) => !uses.has(name)).map((name) => `${name} on ${route}`),
    )
    const rows = [...librariesIn(files.flatMap(({ moduleIds }) => moduleIds))]
      .sort()
      .map((name) => {
        const code = files.filter(({ moduleIds }) => librariesIn(moduleIds).has(name))
        const size = kilobytes(code.reduce((sum, { code }) => sum + gzipSync(code).length, 0))
        const count = needs.filter(({ loads }) => loads.has(name)).length
        return [
          `${name}, in ${size}`,
          count ? `with ${count} of the pages` : 'when it is used',
        ] as const
      })
    return { ...Object.fromEntries(rows), 'loaded and not imported': idle.join(', ') || 'none' }
  },
} satisfies Measurements
