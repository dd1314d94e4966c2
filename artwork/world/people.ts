import { picture } from '../kinds.ts'
import { pastels } from '../palette.ts'
import { box } from '../parts.ts'
import { person, type Sex } from '../people.ts'
import { pick } from '../seed.ts'

export const portrait = (seed: string, sex?: Sex) =>
  picture(
    480,
    480,
    box(0, 0, 480, 480, { fill: pick(`ground of ${seed}`, pastels) }),
    person(seed, { x: 12, y: 24, size: 456, sex }),
  )
