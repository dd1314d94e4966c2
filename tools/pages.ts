import { pages } from '../src/app.config.ts'
import { builtPages } from './pagesPlugin.ts'

const built = new Set(builtPages())
const missing = pages.filter((page) => !built.has(page))
for (const { route, title } of missing) console.log(`${route}${title && `  ${title}`}`)
console.log(`${built.size} of ${pages.length} pages stand, ${missing.length} to come`)
