import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin, Rolldown } from 'vite'
import { tabs } from '../src/app.config.ts'
import type { AppFiles } from '../src/host/ownCopy/appFiles.ts'

const source = join(import.meta.dirname, '../src')

/** Bars and empty states by their names, and what `static/` holds as a part of the app. */
const ofFrame = /empty|tabbar|\/no[A-Z]|^\/static\//

/** The folder of each function that answers a picture's address. */
const folders = { pic: 'sorvek/', appPic: 'sorvek-miniapp/' }

/** Those of the frame, and all that the tabs name. */
function firstPictures(staticUrl: string, tabSources: Set<string>) {
  const pictures = new Set<string>()
  for (const file of readdirSync(source, { recursive: true, encoding: 'utf8' })) {
    if (!/(?<!\.test)\.(vue|ts)$/.test(file)) continue
    const path = join(source, file)
    const code = readFileSync(path, 'utf8')
    for (const [, way = 'pic', picture] of code.matchAll(
      /(?:\b(pic|appPic)\()?["']([\w./-]+\.(?:png|gif))["']/g,
    )) {
      if (!ofFrame.test(picture) && !tabSources.has(path)) continue
      const folder = staticUrl + folders[way as keyof typeof folders]
      pictures.add(picture.startsWith('/') ? picture : folder + picture)
    }
  }
  return [...pictures].sort()
}

/** Bytes of text in a pack. One that was cut off is asked for again as a whole. */
const packSize = 500_000

/**
 * The worker that keeps the app on the phone (`src/host/ownCopy/worker.ts`), and what it stores: all
 * that the app itself may load, but nothing of the documents beside it. That is a thousand small
 * files, so it gets them in a few packs.
 */
export function ownCopyPlugin({ without }: { without: RegExp }): Plugin {
  let staticUrl: string
  return {
    name: 'own-copy',
    apply: 'build',
    configResolved: ({ env }) => void (staticUrl = env.VITE_STATIC_URL ?? '/files/'),
    buildStart() {
      const id = join(source, 'host/ownCopy/worker.ts')
      this.emitFile({ type: 'chunk', id, fileName: 'worker.js' })
    },
    // Only now are the files as they will be served.
    writeBundle({ dir }, bundle) {
      const at = (path: string) => join(dir!, path)
      const read = (path: string) => readFileSync(at(path), 'utf8')
      const files = filesOfApp(bundle)
        .filter((file) => !without.test(file))
        .map((file) => `/${file}`)
      const version = createHash('sha256')
        .update(JSON.stringify([read('index.html'), files]))
        .digest('hex')
        .slice(0, 16)

      const packs: Record<string, string>[] = []
      let room = 0
      for (const file of files.filter((path) => /\.(js|css)$/.test(path))) {
        const text = read(file)
        if (room < text.length) {
          packs.push({})
          room = packSize
        }
        packs.at(-1)![file] = text
        room -= text.length
      }
      const list: AppFiles = { version, files, packs: {} }
      packs.forEach((texts, index) => {
        const path = `/assets/pack-${version}-${index}.json`
        list.packs[path] = Object.keys(texts)
        writeFileSync(at(path), JSON.stringify(texts))
      })
      writeFileSync(at('app-files.json'), JSON.stringify(list))
      const tabSources = sourcesOf(
        this,
        tabs.map((tab) => join(source, `${tab}.vue`)),
      )
      const written = JSON.stringify({
        name: version,
        pictureFolders: ['/static/', ...Object.values(folders).map((folder) => staticUrl + folder)],
        firstPictures: firstPictures(staticUrl, tabSources),
      })
      writeFileSync(
        at('worker.js'),
        read('worker.js').replace('__VERSION__', () => written),
      )
    },
  }
}

/** The files of some modules, and of all that they import at once. */
function sourcesOf(build: Rolldown.PluginContext, modules: string[]) {
  const found = new Set(modules)
  for (const id of found) build.getModuleInfo(id)?.importedIds.forEach((next) => found.add(next))
  return found
}

/** What the app's document loads, at its start or ever. */
function filesOfApp(bundle: Rolldown.OutputBundle) {
  const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
  const start = chunks.find(({ facadeModuleId }) => facadeModuleId?.endsWith('/index.html'))!
  const files = new Set([start.fileName])
  for (const file of files) {
    const chunk = bundle[file]
    if (chunk?.type !== 'chunk') continue
    const { importedCss, importedAssets } = chunk.viteMetadata!
    const needed = [...chunk.imports, ...chunk.dynamicImports, ...importedCss, ...importedAssets]
    needed.forEach((name) => files.add(name))
  }
  return [...files]
}
