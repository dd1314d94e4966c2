import { addressFor } from '../../../src/api/address'
import { refuse } from '../../answer'
import { accountById } from '../account/accounts'
import { addressesOfType } from '../account/addresses'
import { pointIn, type Point } from '../shell/regions'

/** What may stand at the user's door already. */
export const equipment = '瑜伽垫 哑铃 弹力带 瑜伽球 壶铃 跳绳 泡沫轴 跑步机'
  .split(' ')
  .map((tagName, index) => ({
    id: `18765713299938182${String(index + 1).padStart(2, '0')}`,
    tagName,
  }))

/** Where a coach comes to, and what they find there. Later changes of the address don't touch it. */
export interface Door extends Point {
  /** Province, district and place, with blanks between them; empty when `text` tells all. */
  region: string
  text: string
  hasLift: boolean
  /** Names. */
  equipment: string[]
  contact: { name: string; phone: string }
}

/** The door as the user describes it. */
export interface DoorWish {
  text: string
  /** Counts where no saved address is named. */
  place?: Point
  /** One of the user's saved addresses. */
  addressId?: string
  hasLift?: boolean
  equipmentIds?: string[]
}

export function doorOf(userId: string, wish: DoorWish): Door {
  const { addressId, hasLift = false, equipmentIds = [] } = wish
  const saved = addressesOfType(userId, addressFor.coach).find(({ id }) => id === addressId)
  if (addressId && !saved) refuse('上门地址不存在，请重新选择')
  const place = saved ? pointIn(saved) : wish.place
  const { name = '', phone = '' } = accountById(userId) ?? {}
  return {
    ...(place ?? refuse('上门地址无效，请重新选择')),
    region: saved?.fullAddressName ?? '',
    text: saved?.detail ?? wish.text,
    hasLift,
    equipment: equipment.filter(({ id }) => equipmentIds.includes(id)).map((one) => one.tagName),
    contact: { name, phone },
  }
}

/** The user's default address, or a believable one for whoever has none. */
export function homeOf(userId: string) {
  const saved = addressesOfType(userId, addressFor.coach).find(({ isDefault }) => isDefault === 0)
  return doorOf(userId, {
    place: { latitude: 31.2304, longitude: 121.4737 },
    addressId: saved?.id,
    text: '人民公寓2号楼 601室',
    hasLift: true,
    equipmentIds: equipment.slice(0, 2).map(({ id }) => id),
  })
}
