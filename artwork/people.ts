import { createAvatar } from '@dicebear/core'
import * as notionists from '@dicebear/notionists'
import type { Part } from './parts'
import { pick } from './seed'

export type Sex = 'female' | 'male'

type Look = NonNullable<notionists.Options>

const variants = (numbers: string) =>
  numbers.split(' ').map((number) => `variant${number.padStart(2, '0')}`) as never[]

const hair: Record<Sex, Look['hair']> = {
  female: variants('2 4 8 10 20 23 28 29 30 36 37 39 41 45 46 47 48 57 58 59'),
  male: variants('1 5 6 7 12 13 15 16 17 18 19 21 22 25 27 32 33 34 35 38 49 52 53 54 55 56 60'),
}

/** A person's head and shoulders, in a square of `size`. The same seed is the same person. */
export const person =
  (seed: string, place: { x: number; y: number; size: number; sex?: Sex; round?: boolean }): Part =>
  () => {
    const sex = place.sex ?? pick(`sex of ${seed}`, ['female', 'male'] as const)
    const drawing = createAvatar(notionists, {
      seed: `${sex} ${seed}`,
      size: place.size,
      hair: hair[sex],
      body: variants('1 2 7 8 9 10 11 14 16 17 18 21 22 23 24 25'),
      brows: variants('1 4 5 7 8 9 11 12'),
      glasses: variants('3 8 11'),
      lips: variants('3 5 6 8 14 17 22 23 25 27 30'),
      beardProbability: sex === 'male' ? 12 : 0,
      glassesProbability: 20,
      gestureProbability: 0,
      radius: place.round ? 50 : 0,
    }).toString()
    return drawing.replace('<svg ', `<svg x="${place.x}" y="${place.y}" `)
  }
