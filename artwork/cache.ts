import { createHash } from 'node:crypto'
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises'
import { fileURLToPath } from 'node:url'

const folder = fileURLToPath(new URL('../node_modules/.cache/artwork/', import.meta.url))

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
      .catch(() => {})
    return body
  }
}
