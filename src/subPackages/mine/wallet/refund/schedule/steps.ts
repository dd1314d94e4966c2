import type { MinorRefundDetail } from '@/api/wallet'

const failed = 2
const refunded = 3

/** The three steps of a minors' refund. Without an answer none is the current one. */
export function progressOf(detail?: MinorRefundDetail | null) {
  const status = detail?.status
  const hasFailed = status === failed
  const endings: Partial<Record<number, string | null>> = {
    [failed]: `失败原因：${detail?.reason ?? ''}`,
    [refunded]: detail?.updateTime,
  }
  const steps = [
    { title: '发起退款', line: detail?.createTime },
    { title: '平台审核', line: '预估72小时内完成审核，请耐心等待' },
    { title: '完成退款', line: detail && endings[detail.status] },
  ]
  return {
    steps: hasFailed ? steps.map((step) => ({ ...step, title: '退款失败' })) : steps,
    current: !detail ? -1 : status === 0 || status === 1 ? status : 2,
    hasFailed,
    isOver: hasFailed || status === refunded,
  }
}
