import { usePagedList, type LoadPage } from '@/composables/usePagedList'
import { onShow, onReachBottom } from '@/host/pages'

/** A list that begins anew at every show, since a profile above it may have changed it. */
export function useFreshList<Item>(load: LoadPage<Item>, size = 10) {
  const list = usePagedList(load, { size })
  onShow(list.loadFirst)
  onReachBottom(list.loadNext)
  return list
}
