import type { LotteryType } from '@/api/energy'

export interface Period {
  type: LotteryType
  name: string
  /** Of the usage reports. */
  code: string
  current: string
  previous: string
  condition: (needed: number) => string
}

export const periods: Period[] = [
  {
    type: 3,
    name: '日奖',
    code: 'activity_award_day',
    current: '今日活跃度：',
    previous: '昨日',
    condition: (needed) => `（活跃度达到${needed}即可抽奖)`,
  },
  {
    type: 4,
    name: '周奖',
    code: 'activity_award_week',
    current: '本周活跃度：',
    previous: '上周',
    condition: (needed) => `（一周有${needed}天活跃度为100即可抽奖）`,
  },
  {
    type: 5,
    name: '月奖',
    code: 'activity_award_month',
    current: '本月活跃度：',
    previous: '上月',
    condition: (needed) => `（一个月有${needed}天活跃度为100即可抽奖）`,
  },
]
