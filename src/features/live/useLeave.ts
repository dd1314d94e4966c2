import { $p } from '@/common/public'
import { usePage } from '@/host/pages'

/** Closes this page and no other, also where a link opened it alone. */
export function useLeave() {
  const { isInSight } = usePage()
  return () => void (isInSight() && $p.back())
}
