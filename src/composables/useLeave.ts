import { $p } from '@/common/public'
import { usePage } from '@/host/pages'

/** Closes this page and no other. Where a link opened it alone, that leads to a tab. */
export function useLeave(way: () => Promise<boolean> = $p.back) {
  const { isInSight, leadOn } = usePage()
  return async () => void (isInSight() && (await leadOn(way)))
}
