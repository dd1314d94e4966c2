import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { useLeave } from './useLeave'

interface Way {
  /** How many pages close. */
  pages?: number
  /** Another way out than back. */
  leave?: () => Promise<boolean>
}

/**
 * Tells of a success and closes the page a moment later. Awaited inside `useSubmit`, it keeps a
 * tap in that moment from sending again.
 */
export function useLeaveWith(ms = 500, { pages, leave: way }: Way = {}) {
  const { pageTimer, back, isOpen } = usePage()
  const leave = useLeave(pages ? () => back(pages) : way)
  return async (message: string) => {
    toast(message)
    if (!isOpen()) return
    await new Promise<void>((read) => pageTimer(ms, read))
    await leave()
  }
}
