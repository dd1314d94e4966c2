import { createRequire } from 'node:module'

interface Icon {
  body: string
  width?: number
  height?: number
}

interface IconSet {
  width: number
  height: number
  icons: Record<string, Icon>
  aliases?: Record<string, { parent: string; hFlip?: boolean }>
}

const load = createRequire(import.meta.url)

const packages: Record<string, string> = {
  ph: '@iconify-json/ph/icons.json',
  emoji: '@iconify-json/fluent-emoji-flat/icons.json',
}

/** An icon's shapes, fitted into a square of `size`. Names: `ph:map-pin-fill`, `emoji:trophy`. */
export function iconMarkup(name: string, size: number): string {
  const [prefix, id] = name.split(':')
  if (!prefix || !id || !packages[prefix]) throw new Error(`no icon set for "${name}"`)
  // require keeps each set in memory after the first icon of it.
  const set = load(packages[prefix]) as IconSet
  const alias = set.aliases?.[id]
  const icon = set.icons[alias?.parent ?? id]
  if (!icon) throw new Error(`no icon "${name}"`)

  const width = icon.width ?? set.width
  const scale = size / Math.max(width, icon.height ?? set.height)
  const flip = alias?.hFlip ? `translate(${width} 0) scale(-1 1)` : ''
  return `<g transform="scale(${scale}) ${flip}">${withOwnIds(icon.body, `${prefix}-${id}-`)}</g>`
}

/** Two icons in one picture may both hold a gradient "a". */
function withOwnIds(body: string, prefix: string): string {
  return body
    .replace(/\bid="/g, `id="${prefix}`)
    .replace(/url\(#/g, `url(#${prefix}`)
    .replace(/href="#/g, `href="#${prefix}`)
}
