/** Tells the compiler the components that templates use without importing them. */
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'

const file = 'src/components.d.ts'
const pascal = (name) => name.replace(/(?:^|-)(\w)/g, (_, letter) => letter.toUpperCase())

export function writeComponentTypes() {
  const lines = readdirSync('src/components')
    // my-search is a page that lives among the components.
    .filter((name) => name !== 'my-search' && name.startsWith('my-'))
    .filter((name) => existsSync(`src/components/${name}/${name}.vue`))
    .map((name) => `    ${pascal(name)}: typeof import('./components/${name}/${name}.vue').default`)
  const text = `// Written by tools/setup.mjs. Vant declares its own components.
import 'vant'

declare module 'vue' {
  interface GlobalComponents {
${lines.join('\n')}
  }
}
`
  if (!existsSync(file) || readFileSync(file, 'utf8') !== text) writeFileSync(file, text)
}
