import { ref, watch, type Ref } from 'vue'
import { getList, addressFor, type Address } from '@/api/address'
import {
  giveDoorAddress,
  isDefault,
  type AddressPick,
  type DoorOrderPage,
} from '@/features/account/addressPick'
import { onAppEvent } from '@/common/events'
import type { OrderForm } from '@/features/booking/order/useLessonOrder'
import { useReply } from '@/composables/useReply'
import { answered } from '@/host/failure'
import { onLoad } from '@/host/pages'

/** Where the coach comes to: the default address, until the address list hands over another one. */
export function useDoorAddress(
  form: Ref<OrderForm>,
  { isNeeded, getFare }: { isNeeded: () => boolean; getFare: () => void },
) {
  const address = ref<AddressPick['address']>({ name: '', detail: '', id: '' })
  const {
    reply: known,
    failed,
    loading: waiting,
    ask,
  } = useReply(async () => {
    const params = { type: addressFor.coach, size: 99 }
    return answered(await getList({ params })).records ?? []
  })

  /** Unlike the list's hand-over, the page's own reading shows the address with its region. */
  function take(chosen: Address) {
    const page: DoorOrderPage = { address: address.value, form: form.value, getFare }
    giveDoorAddress(page, chosen)
    address.value = { ...page.address, detail: chosen.fullAddressName + chosen.detail }
  }

  /** What was chosen may have been changed or deleted in the list. */
  let wasListOpen = false

  watch(known, (addresses = []) => {
    const home = addresses.find(isDefault)
    if (wasListOpen) {
      const chosen = addresses.find(({ id }) => id === form.value.userAddressId)
      const next = chosen ?? home ?? addresses.at(0)
      if (next) take(next)
    } else if (home && !form.value.userAddressId) {
      // The user may have been faster.
      take(home)
      // The default address is sent as it is shown, blanks and all.
      form.value.userAddress = address.value.detail
    }
  })

  onLoad(() => isNeeded() && ask())
  onAppEvent('address:refresh', () => {
    wasListOpen = true
    if (isNeeded()) void ask()
  })

  return { address, waiting, failed, ask }
}
