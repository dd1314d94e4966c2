import { mineClick } from '@/common/usage'
import { push, type PlainRoute } from '@/host/pages'

/** Where the tab leads, by the code under which the tap is reported. */
const routes = {
  mine_setting: 'subPackages/mine/setup/index',
  mine_grade: 'subPackages/level/index',
  mine_achievement: 'subPackages/mine/achievement/index',
  mine_home: 'subPackages/mine/userInfo',
  mine_energy_center: 'subPackages/power/index',
  mine_order: 'subPackages/order/order',
  mine_lesson_package: 'subPackages/Private/index',
  mine_wallet: 'subPackages/mine/wallet/index',
  mine_coupon: 'subPackages/coupon/quan',
  mine_award: 'subPackages/mine/siderBar/myPrize',
  mine_lesson: 'subPackages/mine/fitnessList',
  mine_sport: 'subPackages/sport/addData',
  mine_diet: 'subPackages/food/detail',
  mine_lesson_record: 'subPackages/sport/sportRecord',
  mine_coach: 'subPackages/mine/siderBar/myCoach',
  mine_safety_center: 'subPackages/securityCenter/index',
  mine_help_center: 'subPackages/mine/siderBar/helpIndex',
} satisfies Record<string, PlainRoute>

export function enter(code: keyof typeof routes) {
  mineClick(code)
  void push(routes[code])
}

export const shortcuts = [
  { label: '订单', code: 'mine_order', picture: 'mine/tab/orders.png' },
  { label: '私课', code: 'mine_lesson_package', picture: 'mine/tab/packages.png' },
  { label: '钱包', code: 'mine_wallet', picture: 'mine/tab/wallet.png' },
  { label: '优惠券', code: 'mine_coupon', picture: 'mine/tab/coupons.png' },
  { label: '奖品', code: 'mine_award', picture: 'mine/tab/prizes.png' },
] as const

export const menu = [
  { label: '运动档案', code: 'mine_lesson_record', picture: 'mine/tab/records.png' },
  { label: '我的教练', code: 'mine_coach', picture: 'mine/tab/coaches.png' },
  { label: '安全中心', code: 'mine_safety_center', picture: 'mine/tab/safety.png' },
  { label: '帮助中心', code: 'mine_help_center', picture: 'mine/tab/help.png' },
] as const
