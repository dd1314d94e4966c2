import type { Address } from '@/api/address'

type Position = Pick<Address, 'cityCode' | 'latitude' | 'longitude'>

/** What picking an address for a lesson at home writes into the page below. */
export interface AddressPick {
  address: { name: string; phone?: string; detail: string; id: string }
  form: Position & { userAddress: string; userAddressId: string }
}

/** What a page publishes that opens the address list to book a coach to a door. */
export interface DoorOrderPage extends AddressPick {
  form: AddressPick['form'] & { startTime?: string }
  /** Asks the travel fare anew. */
  getFare?: () => void
}

/** What a page publishes that opens the address list to have something sent. */
export interface ParcelPage {
  /** Undefined until one is picked. */
  form: (Address & { userAddress: string }) | undefined
}

/** The one address of its type that is offered first: the backend marks it with 0. */
export const isDefault = (address: Pick<Address, 'isDefault'>) => Number(address.isDefault) === 0

/** The place that was picked on the map: what follows the region, with all its blanks. */
export function placeName({ name, fullAddressName }: Pick<Address, 'name' | 'fullAddressName'>) {
  const region = `${name} `
  return fullAddressName.startsWith(region)
    ? fullAddressName.slice(region.length)
    : (fullAddressName.split(' ').at(-1) ?? '')
}

/** Where in its district a parcel goes: the place on the map stands before the house number. */
export function placeAndDetail(address: Address) {
  const place = placeName(address)
  return address.detail.startsWith(place) ? address.detail : place + address.detail
}

/** Hands a picked address to the page that books, and has the fare asked once the time is set. */
export function giveDoorAddress(page: DoorOrderPage, picked: Address) {
  const { id, name, realName = '', phone, detail, fullAddressName } = picked
  const { cityCode, latitude, longitude } = picked
  page.address = { name: name || realName, phone, detail: placeName(picked) + detail, id }
  Object.assign(page.form, {
    cityCode,
    latitude,
    longitude,
    userAddress: fullAddressName.replace(/\s/g, '') + detail,
    userAddressId: id,
  })
  if (page.form.startTime) page.getFare?.()
}

/** Hands a picked address to the page that has something sent. */
export function giveParcelAddress(page: ParcelPage, picked: Address) {
  const { province, city, district } = picked
  page.form = { ...picked, userAddress: province + city + district + placeAndDetail(picked) }
}
