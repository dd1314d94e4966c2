import { expect } from '@playwright/test'
import { storeOrdersOf } from '../../sandbox/world/rewards/storeOrders.ts'
import { winsOf } from '../../sandbox/world/rewards/wins.ts'
import { stageOf } from '../../sandbox/world/rewards/prizes.ts'
import { getActiveReceiveAward, getDrawLotteryNew, guaguale } from '../../src/api/energy.ts'
import { clickConfirmReceiveOrderApi, ensurePayApi } from '../../src/api/energyStore.ts'
import { getAwardReceive } from '../../src/api/mine.ts'
import { from } from '../samples.ts'
import type { Send } from '../sends.ts'

export default {
  'an exchange of energy': {
    at: 'subPackages/energyStore/energyOrder',
    endpoint: ensurePayApi,
    tap: '确认兑换',
    comesSecond: true,
    kept: ({ id }) => storeOrdersOf(id).length,
    shows: '兑换成功',
  },
  'the receipt of a parcel': {
    at: [
      'subPackages/energyStore/orderDetail',
      from('subPackages/energyStore/order', '待收货', '轴承竞速跳绳'),
    ],
    endpoint: clickConfirmReceiveOrderApi,
    before: ['确认收货'],
    tap: '确认收货',
    kept: ({ id }) => storeOrdersOf(id).filter(({ stage }) => stage === 'received').length,
    shows: '已签收',
  },
  'the claim of a prize': {
    at: 'subPackages/mine/siderBar/myPrizeExchangeThing',
    endpoint: getAwardReceive,
    tap: '立即兑换',
    comesSecond: true,
    kept: ({ id }) => winsOf(id).filter((won) => stageOf(won) === 'claimed').length,
  },
  "a tier's award": {
    at: 'subPackages/power/index',
    endpoint: getActiveReceiveAward,
    before: ['活跃度30'],
    tap: '立即领取',
    kept: ({ id }) => winsOf(id).length,
  },
  'a scratch card': {
    at: 'subPackages/power/scratch',
    endpoint: guaguale,
    tap: (view) => view.getByRole('img', { name: '刮奖涂层' }).click({ timeout: 2000 }),
    kept: ({ id }) => winsOf(id).length,
    shows: '恭喜获得6.6元现金红包',
  },
  'a lot': {
    at: 'subPackages/power/lottery',
    endpoint: getDrawLotteryNew,
    tap: (view) => view.getByRole('button', { name: '立即抽奖' }).click({ timeout: 2000 }),
    kept: ({ id }) => winsOf(id).length,
    atOnce: (view) => expect(view.getByLabel('开奖进度')).toBeVisible(),
    shows: '恭喜你中奖啦',
  },
} satisfies Record<string, Send>
