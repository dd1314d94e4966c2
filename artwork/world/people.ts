import { picture } from '../kinds'
import { pastels } from '../palette'
import { box } from '../parts'
import { person, type Sex } from '../people'
import { pick } from '../seed'

export const portrait = (seed: string, sex?: Sex) =>
  picture(
    480,
    480,
    box(0, 0, 480, 480, { fill: pick(`ground of ${seed}`, pastels) }),
    person(seed, { x: 12, y: 24, size: 456, sex }),
  )
