import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'

/**
 * Tells of a success and closes the page a moment later. Awaited inside `useSubmit`, it keeps a
 * tap in that moment from sending again.
 */
export function useLeaveWith(ms = 500, { pages = 1 } = {}) {
  const { pageTimer, back } = usePage()
  return async (message: string) => {
    toast(message)
    await new Promise<void>((leave) => pageTimer(ms, leave))
    await back(pages)
  }
}
