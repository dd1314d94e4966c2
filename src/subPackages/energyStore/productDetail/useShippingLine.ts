import { computed, type Ref } from 'vue'
import type { Address } from '@/api/address'
import { provinceAndCity } from '@/common/regionNames'
import { regionOfPhone } from '@/common/regionOfPhone'
import { useReply } from '@/composables/useReply'
import { parcelAddresses } from '@/features/rewards/store/parcelAddress'
import { onShow } from '@/host/pages'

/** Where the goods would go: to the picked address, else the user's first, else where the phone is. */
export function useShippingLine(picked: Ref<Address | undefined>) {
  const { reply: likely, ask } = useReply(
    async () => (await parcelAddresses()).at(0) ?? (await regionOfPhone()),
  )
  onShow(() => picked.value || ask())

  return computed(() => {
    const { province, city, district } = picked.value ?? likely.value ?? {}
    return [...provinceAndCity(province, city), district].filter(Boolean).join('\u00a0\u00a0')
  })
}
