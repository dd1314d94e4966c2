import { readdirSync } from 'node:fs'
import { extname } from 'node:path'
import type { Recipe } from './kinds'
import { worldRecipe } from './world/index'

const types: Record<string, string> = {
  png: 'image/png',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  gif: 'image/gif',
  mp3: 'audio/mpeg',
  mp4: 'video/mp4',
  json: 'application/json',
  svga: 'application/octet-stream',
}

export interface Drawn {
  body: Uint8Array
  type: string
}

const recipes = await readTables()

/**
 * Draws the file at a path such as 'sorvek/3.8.0/location.png', 'sorvek-miniapp/…', 'static/…'
 * or 'world/people/zhou.png'. Undefined: no such picture.
 */
export async function draw(path: string): Promise<Drawn | undefined> {
  const recipe = recipes.get(path) ?? worldRecipe(path)
  return recipe && drawAs(path, recipe)
}

/** Whether there is something to draw at a path. */
export const isKnown = (path: string) => Boolean(recipes.get(path) ?? worldRecipe(path))

/** Every path of the tables (not the open-ended world/ ones). */
export function paths(): string[] {
  return [...recipes.keys()]
}

/** Draws a file that stands in no table (yet). */
export async function drawAs(path: string, recipe: Recipe): Promise<Drawn> {
  const ending = extname(path).slice(1)
  const type = types[ending]
  try {
    if (!type) throw new Error(`no way to draw a .${ending} file`)
    return { body: await recipe(ending), type }
  } catch (error) {
    throw new Error(`${path}: ${error instanceof Error ? error.message : error}`, { cause: error })
  }
}

/** Each file in pictures/<area>/ is a table: path → what is drawn there. */
async function readTables() {
  const folder = new URL('pictures/', import.meta.url)
  const found = new Map<string, Recipe>()
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
  for (const file of files.filter((name) => name.endsWith('.ts'))) {
    const { default: table } = (await import(new URL(file, folder).href)) as {
      default: Record<string, Recipe>
    }
    for (const [path, recipe] of Object.entries(table)) {
      // Two tables may be edited at once: only the picture that they share must fail.
      const twice = () => Promise.reject(new Error(`drawn twice, again in pictures/${file}`))
      found.set(path, found.has(path) ? twice : recipe)
    }
  }
  return found
}
