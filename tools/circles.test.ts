import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { expect, it } from 'vitest'

const root = resolve(import.meta.dirname, '..')

const imports = /^(?:import|export) (?:(?!type )([^'"]+?) from )?'([.@]\/[^'?]+|\.\.\/[^'?]+)'/gm
const namesOnlyTypes = (names = '') => /^\{(\s*type [^,}]+,?)+\s*\}$/.test(names)

/** The files that one needs before it can run: no types, and nothing that it loads later. */
function neededBy(file: string) {
  return [...readFileSync(file, 'utf8').matchAll(imports)]
    .filter(([, names]) => !namesOnlyTypes(names))
    .map(([, , source]) => source.replace(/^@/, join(root, 'src')))
    .map((source) => resolve(file, '..', source))
    .map((path) =>
      [path, `${path}.ts`, `${path}/index.ts`].find((one) => /\.\w+$/.test(one) && existsSync(one)),
    )
}

it.each(['src', 'sandbox', 'artwork'])('no files of %s need each other in a circle', (folder) => {
  const files = readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter((name) => /(?<!\.test|\.d)\.(ts|vue)$/.test(name))
    .map((name) => join(root, folder, name))
  const needs = new Map(files.map((file) => [file, neededBy(file)]))

  // Whoever needs nobody who is left, or whom nobody left needs, stands in no circle.
  for (let before = 0; before !== needs.size;) {
    before = needs.size
    const needed = new Set([...needs.values()].flat())
    for (const [file, others] of needs) {
      if (!needed.has(file) || !others.some((other) => needs.has(other!))) needs.delete(file)
    }
  }
  expect([...needs.keys()].map((file) => file.slice(root.length + 1))).toEqual([])
})
