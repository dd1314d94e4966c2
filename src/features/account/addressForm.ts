import { getList, submit, addressFor, type Address, type AddressType } from '@/api/address'
import { isMobile } from '@/common/checks'
import type { Region } from '@/common/regeocode'
import { answered } from '@/host/failure'
import type { Point } from '@/host/location'
import { isDefault } from './addressPick'

/** What the user fills in; `name` is the region of the picked place. */
export type AddressForm = Record<'realName' | 'phone' | 'name' | 'detail', string>

type RegionNames = Pick<Address, 'province' | 'city' | 'district'>
export type AddressPosition = RegionNames & Pick<Address, 'cityCode' | 'latitude' | 'longitude'>

/** A municipality is stored as its own city, and reads as it did when it was picked. */
export const regionText = ({ province, city, district }: Partial<RegionNames>) =>
  [province, city === province ? '' : city, district].join(' ')

export const positionIn = (
  { province, city, district, adcode }: Region,
  { latitude, longitude }: Point,
): AddressPosition => ({
  province,
  city: city || province,
  district,
  cityCode: adcode,
  latitude,
  longitude,
})

/** A message for each field that is wrong. Only parcels need a receiver. */
export function addressFaults(
  { realName, phone, name, detail }: AddressForm,
  type: AddressType,
  withoutPlace: string,
): Partial<AddressForm> {
  const ofParcels = type === addressFor.parcels && {
    realName: !realName.trim() && '请输入收货人姓名',
    phone: (!phone && '请输入手机号码') || (!isMobile(phone) && '手机号码不正确'),
  }
  const found = {
    ...ofParcels,
    name: !name.trim() && withoutPlace,
    detail: !detail.trim() && '请输入详细地址',
  }
  return Object.fromEntries(Object.entries(found).filter(([, message]) => message))
}

const told = ['realName', 'phone', 'detail', 'fullAddressName'] as const

/** Saves an address, once: a new one without `id`. */
export const saveAddress = (address: Omit<Address, 'id'> & { id?: string }) =>
  submit(address, {
    async whatBecame() {
      const { records } = await getList({ params: { type: address.type, size: 99 } }).then(answered)
      return records.find(
        (one) =>
          (!address.id || one.id === address.id) &&
          isDefault(one) === isDefault(address) &&
          told.every((field) => (one[field] ?? '') === (address[field] ?? '')),
      )
    },
  })
