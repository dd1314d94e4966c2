import { readFileSync } from 'node:fs'
import { marked } from 'marked'
import { settings } from '../../../src/settings'

/** The files in `articles/` by their ids, in the order of the column. */
const files = new Map([
  ['1899365001120010001', 'first-visit'],
  ['1899365001120010002', 'warning-signs'],
  ['1899365001120010003', 'private-deals'],
  ['1899365001120010004', 'sprains'],
  ['1899365001120010005', 'night-runs'],
])

/** A file's first paragraph is the title, its second the line below it. */
export function articleById(id: string) {
  const file = files.get(id)
  if (!file) return undefined
  const text = readFileSync(new URL(`articles/${file}.md`, import.meta.url), 'utf8')
  const [heading, subtitle, ...body] = text
    .replaceAll('{servicePhone}', settings.servicePhone)
    .split('\n\n')
  const banner = `/files/sorvek/securityCenter/articles/${file}.jpg`
  const html = marked.parse([`![](${banner})`, ...body].join('\n\n'), { async: false })
  return { card: { id, banner, title: heading.replace('# ', ''), subtitle }, html }
}

export const articleList = () => [...files.keys()].map((id) => articleById(id)!.card)
