import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'

interface Place {
  /** The user is where the like was given, as far as its page knows. */
  isShown?: () => boolean
  /** Its page has nothing more for the user. */
  isDone?: boolean
}

/**
 * Tells that somebody likes the user too: on a page of its own, or in passing where that can't open.
 * Answers whether it did.
 */
export function useTellPair({ isShown = () => true, isDone = false }: Place = {}) {
  const { push, replace } = usePage()
  const open = isDone ? replace : push
  return async (match: { id: string; avatar: string; name: string }) => {
    const isTold = isShown() && (await open('subPackages/match/match', match))
    if (!isTold) toast(`${match.name}也喜欢了你`)
    return isTold
  }
}
