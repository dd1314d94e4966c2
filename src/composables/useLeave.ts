import { $p } from '@/common/public'
import { usePage } from '@/host/pages'
import { useTellIfLate } from './lateSave'

/** Closes this page and no other. Where a link opened it alone, that leads to a tab. */
export function useLeave(way: () => unknown = $p.back) {
  const { isInSight } = usePage()
  const tellIfLate = useTellIfLate()
  return async () => void (isInSight() ? await way() : tellIfLate())
}
