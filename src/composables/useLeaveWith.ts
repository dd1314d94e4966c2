import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'

interface Way {
  /** How many pages close. */
  pages?: number
  /** Another way out than back. */
  leave?: () => unknown
}

/**
 * Tells of a success and closes the page a moment later. Awaited inside `useSubmit`, it keeps a
 * tap in that moment from sending again.
 */
export function useLeaveWith(ms = 500, { pages = 1, leave }: Way = {}) {
  const { pageTimer, back, isInSight } = usePage()
  return async (message: string) => {
    toast(message)
    await new Promise<void>((read) => pageTimer(ms, read))
    if (isInSight()) await (leave ? leave() : back(pages))
  }
}
