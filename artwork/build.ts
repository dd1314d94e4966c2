import { mkdir, writeFile } from 'node:fs/promises'
import { dirname, join } from 'node:path'
import { draw, paths } from './index'

/**
 * tsx artwork/build.ts dist — draws every file of the tables below a folder: `static/…` is part
 * of the app, all else is what the two static base addresses serve from `files/`.
 */
const folder = process.argv[2]
if (!folder) throw new Error('Which folder? Such as: tsx artwork/build.ts dist')

await Promise.all(
  paths().map(async (path) => {
    const file = join(folder, path.startsWith('static/') ? '' : 'files', path)
    const drawn = await draw(path)
    await mkdir(dirname(file), { recursive: true })
    await writeFile(file, drawn!.body)
  }),
)
console.log(`${paths().length} pictures and sounds in ${folder}`)
