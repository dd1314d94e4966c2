/** Lists the endpoints that the app declares and the sandbox doesn't answer yet. */
import { readdirSync } from 'node:fs'
import type { EndpointInfo } from '../src/api/endpoint.ts'
import { answerTo } from '../sandbox/answer.ts'
import '../sandbox/server.ts'

const folder = new URL('../src/api/', import.meta.url)
const open = new Map<string, string>()
let count = 0
for (const file of readdirSync(folder)) {
  if (file.endsWith('.test.ts')) continue
  const module = (await import(new URL(file, folder).href)) as Record<string, Partial<EndpointInfo>>
  for (const [name, { method, path }] of Object.entries(module)) {
    if (!method || !path) continue
    count++
    if (!answerTo(method, path)) open.set(`${method} ${path}`, `${file.slice(0, -3)}.${name}`)
  }
}
for (const [endpoint, name] of open) console.log(`${name.padEnd(40)} ${endpoint}`)
console.log(`${open.size} endpoints have no answer yet; ${count} functions are declared`)
