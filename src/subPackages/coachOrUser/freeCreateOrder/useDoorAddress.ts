import { ref, type Ref } from 'vue'
import { getList, addressFor, type Address } from '@/api/address'
import {
  giveDoorAddress,
  isDefault,
  type AddressPick,
  type DoorOrderPage,
} from '@/features/account/addressPick'
import { onAppEvent } from '@/common/events'
import type { OrderForm } from '@/features/booking/order/useLessonOrder'
import { ignoreFailure } from '@/host/failure'
import { onLoad } from '@/host/pages'

/** Where the coach comes to: the default address, until the address list hands over another one. */
export function useDoorAddress(
  form: Ref<OrderForm>,
  { isNeeded, getFare }: { isNeeded: () => boolean; getFare: () => void },
) {
  const address = ref<AddressPick['address']>({ name: '', detail: '', id: '' })
  /** The default address is on its way. */
  const waiting = ref(false)

  /** Unlike the list's hand-over, the page's own reading shows the address with its region. */
  function take(chosen: Address) {
    const page: DoorOrderPage = { address: address.value, form: form.value, getFare }
    giveDoorAddress(page, chosen)
    address.value = { ...page.address, detail: chosen.fullAddressName + chosen.detail }
  }

  const addresses = async () => {
    const found = await getList({ params: { type: addressFor.coach, size: 99 } }).catch(
      ignoreFailure,
    )
    return (found && found.records) || []
  }

  onLoad(async () => {
    if (!isNeeded()) return
    waiting.value = true
    const home = (await addresses()).find(isDefault)
    waiting.value = false
    // The user may have been faster.
    if (!home || form.value.userAddressId) return
    take(home)
    // The default address is sent as it is shown, blanks and all.
    form.value.userAddress = address.value.detail
  })

  /** What was chosen may have been changed or deleted in the list. */
  async function refreshAddressFromServer() {
    if (!isNeeded()) return
    const listed = await addresses()
    const chosen =
      listed.find(({ id }) => id === form.value.userAddressId) ??
      listed.find(isDefault) ??
      listed.at(0)
    if (chosen) take(chosen)
  }
  onAppEvent('address:refresh', refreshAddressFromServer)

  return { address, waiting }
}
