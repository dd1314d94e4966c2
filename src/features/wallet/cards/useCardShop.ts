import { getList } from '@/api/countCard'
import { usePagedList } from '@/composables/usePagedList'
import { onReachBottom } from '@/host/pages'
import { getStored, setStored } from '@/host/storage'

/** The cards on sale in the stored city. */
export function useCardShop({ courseType, isbuy = '' }: { courseType?: string; isbuy?: string }) {
  setStored('isbuy', isbuy)
  const products = usePagedList(
    (page) => getList({ params: { ...page, cityCode: getStored('cityCode'), courseType } }),
    { untilEmpty: true },
  )
  onReachBottom(() => products.loaded.value && products.loadNext())
  return products
}
