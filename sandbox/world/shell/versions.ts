import dayjs from 'dayjs'
import type { AppVersion } from '../../../src/api/mineSettings'
import { now, seeded, timeText } from '../state'

interface Version extends AppVersion {
  /** What it brought: HTML. */
  notes: string
}

/** Kind of change → the changes. */
type Notes = Partial<Record<'新增' | '优化' | '修复', string[]>>

/** Name, how many months ago, on which day, and what it brought. The latest first. */
const releases: [name: string, monthsAgo: number, day: number, notes: Notes][] = [
  [
    '3.8.20',
    0,
    3,
    {
      新增: ['约教练首页改版，筛选更快找到合适的教练', '手机时间不准确时提醒您校准'],
      优化: ['开课前的健康筛查更简洁', '户外运动更省电'],
      修复: ['部分机型锁屏后步数停止更新的问题'],
    },
  ],
  ['3.8.16', 1, 26, { 优化: ['订单详情页加载速度'], 修复: ['少数用户收不到上课提醒的问题'] }],
  [
    '3.8.12',
    1,
    18,
    {
      新增: ['等级与同城排行', '能量商城上新，支持兑换健身卡'],
      优化: ['运动轨迹更平滑'],
      修复: ['饮食记录偶尔重复的问题'],
    },
  ],
  [
    '3.8.0',
    1,
    5,
    {
      新增: ['未成年人模式', '紧急联系人和一键报警'],
      优化: ['上门地址支持在地图上选择'],
    },
  ],
  ['3.7.16', 2, 21, { 新增: ['体脂秤数据自动同步'], 优化: ['身体数据报告更易读'] }],
  ['3.7.6', 3, 12, { 新增: ['邀请好友，双方都得约教练特权'], 修复: ['分享海报保存失败的问题'] }],
  ['3.6.5', 4, 9, { 新增: ['约日程：把课程和训练排进日历', '食物对比'] }],
  ['3.5.0', 6, 16, { 新增: ['搭子匹配', '动动：给陌生的运动伙伴写一张纸条'] }],
  ['3.0.0', 9, 8, { 新增: ['全新的社区与圈子', '直播课'], 优化: ['整体界面焕新'] }],
  // The trial month brought a version every other day.
  ...Array.from({ length: 14 }, (_, index): [string, number, number, Notes] => [
    `2.9.${14 - index}`,
    11,
    28 - index * 2,
    { 修复: [`内测用户反馈的第 ${14 - index} 批问题`] },
  ]),
]

const htmlOf = (notes: Notes) =>
  Object.entries(notes)
    .map(([kind, changes]) => {
      const items = changes.map((change) => `<li>${change}</li>`)
      return `<h3>${kind}</h3><ul>${items.join('')}</ul>`
    })
    .join('')

/** A release of this month lies in the past on the month's first days too. */
function releasedAt(monthsAgo: number, day: number) {
  const planned = dayjs(now()).subtract(monthsAgo, 'month').date(day).hour(10).startOf('hour')
  return Math.min(planned.valueOf(), now())
}

const versions = seeded(() =>
  releases.map(([name, monthsAgo, day, notes], index): Version => ({
    id: `18730000000000001${String(index).padStart(2, '0')}`,
    name,
    updateTime: timeText(releasedAt(monthsAgo, day)),
    notes: `<h2>Sorvek ${name}</h2>${htmlOf(notes)}`,
  })),
)

/** Of a month such as "2026-01", or all. */
export const versionsOf = (month: string) =>
  versions().filter(({ updateTime }) => updateTime.startsWith(month))

export const versionById = (id: string) => versions().find((version) => version.id === id)
