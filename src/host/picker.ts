import { backing } from './backing'
import { pickInBrowser } from './picker/real'

export type Source = 'album' | 'camera'

export interface Wish {
  /** At most so many. The camera takes one. */
  count: number
  /** With both, the phone asks which. */
  sources: Source[]
}

const pick = backing({
  simulated: async (wish: Wish) => (await import('./picker/simulated')).pickPictures(wish),
  real: (wish) => pickInBrowser('image', wish),
})

/**
 * The phone's album or camera. Answers the files' paths in the order in which they were picked,
 * and none when the user gives up. Call it right at the tap.
 */
export const pickPictures = ({ count = 1, sources = ['album', 'camera'] }: Partial<Wish> = {}) =>
  pick({ count, sources })
