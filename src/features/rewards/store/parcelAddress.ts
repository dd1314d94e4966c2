import { computed, type Ref } from 'vue'
import { addressFor, type Address } from '@/api/address'
import { getAddressListApi } from '@/api/energyStore'
import { useReply } from '@/composables/useReply'
import { answered } from '@/host/failure'
import { onShow, push } from '@/host/pages'

export async function parcelAddresses() {
  return answered(await getAddressListApi({ params: { size: 99, type: addressFor.parcels } }))
    .records
}

/** The list writes what is picked into the `form` that the page publishes. */
export const pickParcelAddress = () =>
  void push('subPackages/mine/setup/address/address', { type: 1, fromPath: 'fromEnergy' })

/**
 * Where a parcel goes: to the address that was picked, else to the user's first. Both may be
 * changed or deleted in the list, so the backend is asked at every show how they stand.
 */
export function useParcelAddress(picked: Ref<Address | undefined>) {
  const { reply: known, loading, failed, ask } = useReply(parcelAddresses)
  onShow(ask)

  const address = computed(() => {
    const first = known.value?.at(0)
    if (!known.value || loading.value || failed.value) return picked.value ?? first
    return known.value.find(({ id }) => id === picked.value?.id) ?? first
  })
  return { address, known, loading, failed, ask }
}
