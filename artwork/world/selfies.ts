import { picture } from '../kinds'
import { person, type Sex } from '../people'
import { outdoors } from './posts/outdoors'

const [w, h] = [720, 1080]

/** The person of a portrait with the same seed, before a view. */
export const selfie = (seed: string, sex: Sex) =>
  picture(
    w,
    h,
    ...outdoors.view({ seed, w, h }),
    person(seed, { x: -110, y: h - 930, size: 940, sex }),
  )
