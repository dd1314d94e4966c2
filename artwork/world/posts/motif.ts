import { exercises, type ExerciseName } from '../../clips/exercises'
import { figure, middleOf } from '../../clips/figure'
import { lookOf } from '../../clips/looks'
import { orange, pink, red, teal, white } from '../../palette'
import { group, type Part } from '../../parts'
import { pick } from '../../seed'

export interface Canvas {
  seed: string
  w: number
  h: number
}

export type Motif = (canvas: Canvas) => Part[]

/** Seeds that are counted up take the items in turn, so that neighbours in a feed differ. */
export function inTurn<T>(seed: string, items: readonly T[], shift = 0): T {
  const count = /\d{1,6}$/.exec(seed)?.[0]
  return count ? items[(Number(count) + shift) % items.length] : pick(seed, items)
}

/** From 0 to 1, the same for the same words. */
export const chance = (words: string) =>
  pick(
    words,
    Array.from({ length: 97 }, (_, step) => step / 96),
  )

export const isWoman = (seed: string) =>
  seed.includes('-f-') || (!seed.includes('-m-') && pick(`sex of ${seed}`, [true, false]))

/** Somebody in the middle of an exercise, with the feet at `floor`. */
export function athlete(
  { seed, w, h }: Canvas,
  name: ExerciseName,
  { phase = 0.5, floor = 0.9, size = 0.6, isBarefoot = false } = {},
): Part {
  const exercise = exercises[name]
  const tops = [red, orange, '#FFC53D', teal, pink, white]
  const look = { ...lookOf(seed, { tops, isBarefoot }), isWoman: isWoman(seed) }
  const scale = (h * size) / 400
  return group(
    { x: w / 2 - middleOf(exercise) * scale, y: h * floor, scale },
    ...figure(exercise, phase, look),
  )
}
