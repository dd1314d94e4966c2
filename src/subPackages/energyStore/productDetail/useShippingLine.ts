import { computed, watch, type Ref } from 'vue'
import type { Address } from '@/api/address'
import { provinceAndCity } from '@/common/regionNames'
import { regionOfPhone } from '@/common/regionOfPhone'
import { useReply } from '@/composables/useReply'
import { useParcelAddress } from '@/features/rewards/store/parcelAddress'

/** The region to which the goods would go. Without any address: the one where the phone is. */
export function useShippingLine(picked: Ref<Address | undefined>) {
  const { address, known } = useParcelAddress(picked)
  const { reply: region, ask: locate } = useReply(regionOfPhone)
  watch(known, (addresses) => addresses?.length === 0 && locate())

  return computed(() => {
    const { province, city, district } = address.value ?? region.value ?? {}
    return [...provinceAndCity(province, city), district].filter(Boolean).join('\u00a0\u00a0')
  })
}
