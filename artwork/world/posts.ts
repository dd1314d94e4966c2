import { picture, type Recipe } from '../kinds'
import { named, pick } from '../seed'
import { indoors } from './posts/indoors'
import { outdoors } from './posts/outdoors'
import { things } from './posts/things'

const motifs = { ...outdoors, ...indoors, ...things }

/**
 * What members photograph. A seed that begins with a motif's name shows it, and "-f-" or "-m-" in it
 * says who is seen: `run-f-5`, `meal-2`.
 */
export function post(seed: string): Recipe {
  const [w, h] = pick(`shape of ${seed}`, [
    [720, 900],
    [780, 780],
    [720, 820],
  ] as const)
  return picture(w, h, ...motifs[named(seed, Object.keys(motifs))]({ seed, w, h }))
}
