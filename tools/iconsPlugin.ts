import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { posix } from 'node:path'
import { normalizePath, type Plugin } from 'vite'

interface IconSet {
  width: number
  height: number
  icons: Record<string, { body: string } | undefined>
}

const source = normalizePath(`${import.meta.dirname}/../src`)
const prefix = 'virtual:icons/'

let phosphor: IconSet | undefined
const iconSet = () =>
  (phosphor ??= JSON.parse(
    readFileSync(createRequire(import.meta.url).resolve('@iconify-json/ph/icons.json'), 'utf8'),
  ) as IconSet)

/** The icons that a module names. Throws at one that doesn't exist, or is put together at run time. */
export function iconsIn(code: string) {
  const names = new Set(code.match(/(?<=(?<![\w-])i-ph-)[\w-]*(?![\w…-])/g))
  for (const name of names) {
    if (!Object.hasOwn(iconSet().icons, name))
      throw new Error(`There is no icon "i-ph-${name}". Write the whole name of a Phosphor icon.`)
  }
  return [...names].sort()
}

/** Only the drawing, so that it can't outweigh a utility by coming later. The rest is in uno.config.ts. */
function ruleOf(name: string) {
  const { width, height, icons } = iconSet()
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${icons[name]?.body}</svg>`
  const escaped = svg.replaceAll('"', "'").replace(/[%#<>]/g, encodeURIComponent)
  return `.i-ph-${name}{--icon:url("data:image/svg+xml,${escaped}")}`
}

/**
 * A component or a table that names `i-ph-caret-left` imports that icon's style, which thus
 * arrives with its page. Each has a sheet of its own: a shared one would be one more request.
 */
export function iconsPlugin(): Plugin {
  return {
    name: 'icons',
    enforce: 'post',
    transform: {
      filter: { id: { include: /\.(vue|ts)($|\?)/, exclude: /type=style/ }, code: 'i-ph-' },
      handler(code, id) {
        if (!id.startsWith(source)) return
        const names = iconsIn(code)
        if (!names.length) return
        const owner = posix.relative(source, id.replace(/\.\w+(\?.*)?$/, ''))
        // At the end, where it moves no line of the source map.
        return { code: `${code}\nimport '${prefix}${owner}/${names.join('+')}.css'`, map: null }
      },
    },
    resolveId: { filter: { id: /^virtual:icons\// }, handler: (id) => `\0${id}` },
    load: {
      filter: { id: /virtual:icons\// },
      handler: (id) => posix.basename(id, '.css').split('+').map(ruleOf).join('\n'),
    },
  }
}
