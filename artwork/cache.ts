import { createHash } from 'node:crypto'
import { mkdir, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'

const folder = fileURLToPath(new URL('../node_modules/.cache/artwork/', import.meta.url))

/** Bytes; the app's own pictures are a tenth of that. */
const mostKept = 500_000_000
const writesToTidy = 100
let writes = 0

/** Anybody can ask for pictures by names of their own: those that were read least lately go. */
export async function tidy(within: string, most: number) {
  const names = await readdir(within)
  const files = await Promise.all(
    names.map(async (name) => ({ file: within + name, ...(await stat(within + name)) })),
  )
  let kept = files.reduce((sum, { size }) => sum + size, 0)
  for (const { file, size } of files.sort((a, b) => a.atimeMs - b.atimeMs)) {
    if (kept <= most) return
    await rm(file, { force: true })
    kept -= size
  }
}

/** Keeps drawn files between runs. `recipe` is all that decides what the file looks like. */
export async function cached(
  recipe: unknown[],
  make: () => Promise<Uint8Array>,
): Promise<Uint8Array> {
  const file = folder + createHash('sha1').update(JSON.stringify(recipe)).digest('hex')
  try {
    return await readFile(file)
  } catch {
    const body = await make()
    // Another process may read while this one writes. And without a cache the file is still good.
    const draft = `${file}.${process.pid}`
    await mkdir(folder, { recursive: true })
      .then(() => writeFile(draft, body))
      .then(() => rename(draft, file))
      .then(() => (writes++ % writesToTidy ? undefined : tidy(folder, mostKept)))
      .catch(() => {})
    return body
  }
}
