import { getAddressListApi } from '@/api/energyStore'
import { answered } from '@/host/failure'
import { push } from '@/host/pages'

export async function parcelAddresses() {
  return answered(await getAddressListApi({ params: { size: 99, type: 1 } })).records
}

/** The list writes what is picked into the `form` that the page publishes. */
export const pickParcelAddress = () =>
  void push('subPackages/mine/setup/address/address', { type: 1, fromPath: 'fromEnergy' })
