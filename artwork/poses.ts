import { drills } from './clips/drills'
import { exercises, type Exercise } from './clips/exercises'
import { figure } from './clips/figure'
import { lookOf, type Look } from './clips/looks'
import { white } from './palette'
import { group, type Part } from './parts'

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
