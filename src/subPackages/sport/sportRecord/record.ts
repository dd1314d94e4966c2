import type { OrderListItem } from '@/api/order'
import { dayjs } from '@/common/beijing'
import { hoursText } from '@/common/durations'
import { push } from '@/host/pages'

export const typeList: Partial<Record<number, string>> = { 1: '教练到家', 2: '线上', 7: '自由教练' }

export const formatDateOnly = (time?: string | null) => time?.slice(0, 10) ?? ''

export function formatDuration(start?: string | null, end?: string | null) {
  const seconds = dayjs(end ?? null).diff(start ?? null, 'second')
  return hoursText(Math.max(seconds || 0, 0))
}

export const share = ({ orderNumber }: OrderListItem) =>
  push('subPackages/share/index1', { id: orderNumber, type: 5 })

const courseInfo = ({ orderNumber }: OrderListItem) =>
  push('subPackages/order/getPersonInfo', { orderNumber })

const toHelath = ({ orderNumber, newQuestionnaire }: OrderListItem) =>
  push(`subPackages/order/lookResult/${newQuestionnaire ? 'evaluation1' : 'evaluation'}`, {
    orderNumber,
  })

const courseEnd = ({ orderNumber, orderType, realityStartTime, realityEndTime }: OrderListItem) =>
  push('subPackages/order/suggestIndex', {
    orderNumber,
    orderType,
    realityStartTime,
    realityEndTime,
  })

export const links = [
  { text: '课前健身信息', icon: '3.8.1/people.png', open: courseInfo },
  { text: '健康筛查报告', icon: '3.8.1/health.png', open: toHelath },
  { text: '课后训练记录', icon: '3.8.1/course.png', open: courseEnd },
]
