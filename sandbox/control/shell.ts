import type { MessageUnreadCounts } from '../../src/api/message'
import { accountByPhone } from '../world/accounts'
import { issueCoupons } from '../world/coupons'
import { setUnread } from '../world/messages'
import { release } from '../world/updates'

/** The demo user, unless another number is given. */
function userOf(phone = '13800138000') {
  const user = accountByPhone(phone)
  if (!user) throw new Error(`Nobody has the number ${phone}`)
  return user
}

/** Bans an account; its owner is signed out within seconds. */
export const ban = (phone?: string) => void (userOf(phone).status = 0)
export const unban = (phone?: string) => void (userOf(phone).status = 1)

export const minorsMode = (isOn: boolean, phone?: string) =>
  void (userOf(phone).isAdolescentModel = isOn ? 1 : 0)

/** Others liked, commented and followed. */
export const unread = (counts: Partial<MessageUnreadCounts>, phone?: string) =>
  setUnread(userOf(phone).id, counts)

/** Coupons wait for the user until the next tab that shows. */
export const coupons = (count: number, phone?: string) => issueCoupons(userOf(phone).id, count)

const news = `1. 可按周预约同一位上门私教
2. 跑步轨迹更准，不再漂移
3. 修复了一些已知问题`

/** A newer version is out. */
export const newVersion = ({
  name = '3.9.0',
  isForced = false,
  isAnnounced = true,
  feature = news,
} = {}) => release({ name, feature, updating: isForced ? 1 : 0, popUp: isAnnounced ? 1 : 0 })
