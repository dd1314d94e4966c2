import { backing } from './backing'
import { onFailure } from './failure'
import { toast } from './overlays'
import { lengthOf } from './picker/length'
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

const pickFilm = backing({
  simulated: async () => (await import('./picker/simulated')).pickVideo(),
  real: () => pickInBrowser('video', { count: 1, sources: ['album', 'camera'] }),
})

/** One video as it is, with its length in seconds. Undefined when the user gives up. */
export async function pickVideo(): Promise<{ path: string; duration: number } | undefined> {
  const [path] = await pickFilm()
  if (!path) return undefined
  return lengthOf(path).then(
    (duration) => ({ path, duration }),
    onFailure(() => void toast('不支持该文件格式')),
  )
}
