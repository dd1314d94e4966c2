import { writeFile } from 'node:fs/promises'
import { setTimeout as wait } from 'node:timers/promises'

const patience = 15_000

/** Tries again until it is so. What it last threw tells why it never was. */
export async function until<Result>(look: () => Promise<Result>, limit = patience) {
  for (const end = Date.now() + limit; ;) {
    try {
      return await look()
    } catch (error) {
      if (Date.now() > end) throw error
      await wait(100)
    }
  }
}

/** Walks one road after the other. Answers how many failed. */
export async function walk(
  roads: Record<string, () => Promise<unknown>>,
  /** What is in sight, as PNG. */
  picture: () => Promise<Buffer>,
) {
  let failed = 0
  for (const [name, road] of Object.entries(roads)) {
    try {
      await road()
      console.log(`✓ ${name}`)
    } catch (error) {
      const file = `look-${++failed}.png`
      await writeFile(file, await picture())
      console.error(`✗ ${name}: ${file} shows it\n`, error)
    }
  }
  console.log(`${Object.keys(roads).length - failed} passed, ${failed} failed`)
  return failed
}
