import type { MessageUnreadCounts } from '../../src/api/message'
import { userWith } from '../world/account/accounts'
import { issueCoupons } from '../world/rewards/coupons'
import { setUnread } from '../world/messages/unread'
import { release } from '../world/shell/updates'

/** Bans an account; its owner is signed out within seconds. */
export const ban = (phone?: string) => void (userWith(phone).status = 0)
export const unban = (phone?: string) => void (userWith(phone).status = 1)

/** Others liked, commented and followed. */
export const unread = (counts: Partial<MessageUnreadCounts>, phone?: string) =>
  setUnread(userWith(phone).id, counts)

/** Coupons wait for the user until the next tab that shows. */
export const coupons = (count: number, phone?: string) => issueCoupons(userWith(phone).id, count)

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
