import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { alreadyChosen } from './words'

/** Tells that a food is compared already, once the search above the page has closed. */
export function useShowTag() {
  const { pageTimer } = usePage()
  return () => void pageTimer(300, () => toast(alreadyChosen))
}
