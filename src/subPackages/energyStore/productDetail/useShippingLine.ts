import { computed, type Ref } from 'vue'
import type { Address } from '@/api/address'
import { regeocode } from '@/common/regeocode'
import { provinceAndCity } from '@/common/regionNames'
import { useReply } from '@/composables/useReply'
import { parcelAddresses } from '@/features/rewards/store/parcelAddress'
import { onFailure } from '@/host/failure'
import { locate } from '@/host/location'
import { onShow } from '@/host/pages'
import { setStored } from '@/host/storage'

async function regionOfPhone() {
  const here = await locate().catch(onFailure(() => setStored('cityCode', '')))
  return here ? regeocode(here) : undefined
}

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
