import { addressFor, type Address, type AddressType } from '../../../src/api/address'
import { refuse } from '../../answer'
import { demoUser } from './accounts'
import { newId, seeded } from '../state'

/** By the user, the latest first. */
const addresses = seeded(() => new Map<string, Address[]>([[demoUser.id, demoAddresses()]]))

type Place = Pick<Address, 'district' | 'cityCode' | 'latitude' | 'longitude'> & { place: string }

const inShanghai = ({ place, ...where }: Place) => {
  const name = `上海市  ${where.district}`
  return { ...where, name, province: '上海市', city: '上海市', fullAddressName: `${name} ${place}` }
}

const home = inShanghai({
  district: '黄浦区',
  cityCode: '310101',
  place: '梧桐里小区',
  latitude: 31.2231,
  longitude: 121.4816,
})
const office = inShanghai({
  district: '徐汇区',
  cityCode: '310104',
  place: '云锦路星河中心',
  latitude: 31.1722,
  longitude: 121.4581,
})
const receiver = { realName: '苏小满', phone: demoUser.phone }

export const demoParcelAddress: Omit<Address, 'id'> = {
  ...home,
  ...receiver,
  type: addressFor.parcels,
  detail: '6号楼 1203室',
  isDefault: 0,
}

const demoAddresses = (): Address[] => [
  { ...home, id: newId(), type: addressFor.coach, detail: '6号楼 1203室', isDefault: 0 },
  { ...office, id: newId(), type: addressFor.coach, detail: 'B座 18楼', isDefault: 1 },
  { ...demoParcelAddress, id: newId() },
]

const addressesOf = (userId: string) => addresses().get(userId) ?? []

export const addressesOfType = (userId: string, type: AddressType) =>
  addressesOf(userId).filter((address) => address.type === type)

export const parcelAddressOf = (userId: string, id: string) =>
  addressesOfType(userId, addressFor.parcels).find((address) => address.id === id) ??
  refuse('收货地址不存在或已删除')

/** Keeps an address, a new one without `id`. Undefined when the user has no address with this id. */
export function saveAddress(
  userId: string,
  { id, ...address }: Omit<Address, 'id'> & { id?: string },
): Address | undefined {
  const kept = addressesOf(userId)
  const saved: Address = { ...address, id: id || newId() }
  if (!id) {
    addresses().set(userId, [saved, ...kept])
  } else {
    const place = kept.findIndex((old) => old.id === id)
    if (place < 0) return undefined
    kept[place] = saved
  }
  if (saved.isDefault === 0) makeDefault(userId, saved.id)
  return saved
}

/** There is one default of each type. False when the user has no address with this id. */
export function makeDefault(userId: string, id: string) {
  const chosen = addressesOf(userId).find((address) => address.id === id)
  if (!chosen) return false
  for (const address of addressesOfType(userId, chosen.type)) {
    address.isDefault = address === chosen ? 0 : 1
  }
  return true
}

export function removeAddress(userId: string, id: string) {
  const kept = addressesOf(userId)
  const place = kept.findIndex((address) => address.id === id)
  if (place >= 0) kept.splice(place, 1)
  return place >= 0
}
