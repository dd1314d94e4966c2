import { createHash } from 'node:crypto'

/** The same seed picks the same item, on every machine. */
export function pick<T>(seed: string, items: readonly T[]): T {
  return items[createHash('md5').update(seed).digest().readUInt32LE() % items.length]!
}

/** The item that the seed begins with ("yoga", "yoga-12"), else any. */
export function named(seed: string, names: readonly string[]): string {
  const meant = names.filter((name) => seed === name || seed.startsWith(`${name}-`))
  return meant.sort((a, b) => b.length - a.length)[0] ?? pick(seed, names)
}
