import type { Call } from '@/api/endpoint'
import { getStored, setStored } from '@/host/storage'

interface Wish {
  /** The call and a sum of what it says, which tells too little of a password to guess it. */
  asked: string
  since: number
}

declare module '@/host/storage' {
  interface Stored {
    /** Those whose end isn't known, by their keys. The next user has none of them. */
    openWishes: Record<string, Wish>
  }
}

/** Ms for which the backend knows a key again. */
const lasting = 24 * 3_600_000

/** Equal wishes that are sent beside each other are several, so only one that has failed leaves its key. */
const underWay = new Set<string>()

const sumOf = (text: string) =>
  [...text].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) % 4093, 0)

/**
 * A wish has one key until its end is known, also past the end of the app. So who wants again what had
 * no answer sends it under the same key, and the backend does it once, however late the first one comes.
 */
export function beginWish({ method, path, params, body }: Call) {
  const asked = `${method} ${path} ${sumOf(JSON.stringify([params, body]))}`
  const isFresh = ([, { since }]: [string, Wish]) => Date.now() - since < lasting
  const open = Object.entries(getStored('openWishes') || {}).filter(isFresh)
  const earlier = open.find(([key, wish]) => wish.asked === asked && !underWay.has(key))
  const [key, wish] = earlier ?? [newKey(), { asked, since: Date.now() }]
  underWay.add(key)
  setStored('openWishes', { ...Object.fromEntries(open), [key]: wish })

  return {
    key,
    end({ isKnown }: { isKnown: boolean }) {
      underWay.delete(key)
      const { [key]: ended, ...others } = getStored('openWishes') || {}
      if (ended && isKnown) setStored('openWishes', others)
    },
  }
}

export const newKey = () => String(Math.random()).slice(2)
