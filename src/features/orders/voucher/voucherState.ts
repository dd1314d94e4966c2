import type { SiteOrderDetail } from '@/api/order'
import { dayjs } from '@/common/beijing'
import { colors } from '@/styles/tokens'

const usable = '#35C952'

/** The states of a gym's voucher, each with its stamp and the colour of its code. */
export const voucherLooks = {
  未生效: { stamp: 'order/weishengxiao.png', color: colors.ink },
  未核销: { stamp: 'order/meihexiao.png', color: usable },
  已核销: { stamp: 'order/yihexiao.png', color: usable },
  已过期: { stamp: 'order/yiguoqi.png', color: colors.faint },
  已失效: { stamp: 'order/yishixiao.png', color: colors.faint },
}

export type VoucherState = keyof typeof voucherLooks

export const voucherStates = Object.keys(voucherLooks) as VoucherState[]

/** From then on the desk takes the voucher of a lesson that starts at this time. */
export const earliestEntry = (startTime: string) => dayjs(startTime).subtract(3, 'hour')

/** A voucher is good until the lesson ends. Without both times, nobody knows. */
export function codeStatus(
  order: Pick<SiteOrderDetail, 'startTime' | 'endTime' | 'buyCodeStatus'>,
  now = Date.now(),
): VoucherState | undefined {
  if (!order.startTime || !order.endTime) return undefined
  const isWrittenOff = order.buyCodeStatus === 1
  if (earliestEntry(order.startTime).isAfter(now)) return '未生效'
  if (dayjs(order.endTime).isBefore(now)) return isWrittenOff ? '已过期' : '已失效'
  return isWrittenOff ? '已核销' : '未核销'
}

const hourAndMinute = (time: string) => time.slice(11, 16)

/** "2026-05-01 09:00 ~ 10:00"; empty without an end. */
export const validity = ({
  expirationStartDate: start,
  expirationEndDate: end,
}: Pick<SiteOrderDetail, 'expirationStartDate' | 'expirationEndDate'>) =>
  end ? `${start?.slice(0, 16) ?? ''} ~ ${hourAndMinute(end)}` : ''

/** The same from when the desk takes it, which is before the lesson. */
export const entryTimes = ({
  expirationStartDate: start,
  expirationEndDate,
}: Pick<SiteOrderDetail, 'expirationStartDate' | 'expirationEndDate'>) =>
  validity({
    expirationStartDate: start && earliestEntry(start).format('YYYY-MM-DD HH:mm'),
    expirationEndDate,
  })

/** In fours, to be read out at the desk. */
export const inFours = (code: string) => code.match(/.{1,4}/g) ?? []
