import { createHash } from 'node:crypto'

/** From 0 up to 1, and the same for the same words: a figure that is made up but never changes. */
export const chance = (...words: (string | number)[]) =>
  createHash('md5').update(words.join(' ')).digest().readUInt32LE() / 2 ** 32
