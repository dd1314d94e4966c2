import { readdirSync } from 'node:fs'
import type { Row } from './row'

const files = readdirSync(new URL('rows', import.meta.url)).map((file) => file.slice(0, -3))
const modules = await Promise.all(files.map((name) => import(`./rows/${name}.ts`)))

/** Every way to name a private record; each area has its file in `rows/`. */
export const rows = modules.flatMap((module) => module.rows as Row[])

export const isId = (field: string) =>
  /^(u|[st]|tr|user|uu)?ids?$|(Id|ID|Uid|No|Number)s?$|IdList$|^(order|orderNum|blockUser)$/.test(
    field,
  )
