import { drills } from './clips/drills'
import { exercises, type Exercise } from './clips/exercises'
import { figure, middleOf } from './clips/figure'
import { lookOf, type Look } from './clips/looks'
import { white } from './palette'
import { group, symbol, type Part, type Place } from './parts'

const known = { ...exercises, ...drills }

interface Pose {
  /** Where the feet are. At `scale` 1 somebody is some 400 tall. */
  x: number
  y: number
  scale: number
  /** The moment of the exercise, from 0 to 1. */
  phase?: number
  sex?: 'f' | 'm'
  top?: string
  look?: Partial<Look>
}

/** Somebody caught in an exercise, for a still picture. */
export const athlete =
  (what: keyof typeof known | Exercise, pose: Pose): Part =>
  () => {
    const { phase = 0, sex = 'f', top = white, look, ...place } = pose
    const exercise = typeof what === 'string' ? known[what] : what
    const dressed = { ...lookOf(`poster-${sex}`, { tops: [top], isBarefoot: false }), ...look }
    return group(place, ...figure(exercise, phase, dressed))()
  }

const stills: Record<string, [what: keyof typeof known, phase: number, sex: 'f' | 'm']> = {
  'figure:lifting': ['press', 0, 'm'],
  'figure:lunging': ['lunge', 0.5, 'f'],
  'figure:running': ['jog', 0.375, 'f'],
  'figure:jumping': ['jumping-jack', 0.25, 'f'],
  'figure:yoga': ['tree', 0, 'f'],
  'figure:boxing': ['jab-cross', 0.5, 'm'],
}

/** A symbol, or in its place one of the `stills`, who wears `top`. */
export function illustration(name: string, place: Place, top?: string): Part {
  if (!(name in stills)) return symbol(name, place)
  const [what, phase, sex] = stills[name]
  // Somebody slim needs more height than a symbol to weigh as much.
  const scale = place.size / 330
  const [x, y] = [place.x - middleOf(known[what]) * scale, place.y + 190 * scale]
  return athlete(what, { x, y, scale, phase, sex, top })
}
