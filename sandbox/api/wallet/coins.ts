import dayjs from 'dayjs'
import {
  amountQenCoinList,
  applePay,
  euroBuy,
  euroList,
  recharge,
  refundDetail,
  refundsave,
} from '../../../src/api/wallet'
import { answer, page, refuse } from '../../answer'
import { now, timeText } from '../../world/state'
import { redeem } from '../../world/wallet/appStore'
import { coinEntriesOf, purchasesOf, sumOfCoins } from '../../world/wallet/coins'
import { androidPackages, iosPackages, orderCoins } from '../../world/wallet/coinSales'
import {
  applicationOf,
  applyForRefund,
  isRefunded,
  refundStages,
} from '../../world/wallet/minorRefunds'
import { fenOf, yuanText } from '../../world/wallet/money'

const onOffer = ({ yuan, coins, ...ids }: (typeof androidPackages)[number]) => ({
  ...ids,
  amount: yuan,
  qencoin: String(coins),
})

answer(amountQenCoinList, () => ({
  androidList: androidPackages.map(onOffer),
  iosList: iosPackages.map(onOffer),
}))

answer(recharge, ({ user, body: { coinId, coinAmount, coinNum } }) =>
  orderCoins(user.id, { id: coinId, yuan: Number(coinAmount), coins: Number(coinNum) }),
)

answer(applePay, ({ user, body }) => redeem(user.id, body.receipt, body.transactionId))

const platform = { name: 'Sorvek', avatar: '/files/sorvek/live/euro.png' }

answer(euroList, ({ user, query }) => {
  const entries = coinEntriesOf(user.id).filter(
    ({ at }) => dayjs(at).format('YYYY-MM') === query.createTime,
  )
  const rows = entries.map(({ subject, to = platform, coins, at }) => ({
    subject,
    accountName: to.name,
    accountAvatar: to.avatar,
    euro: String(Math.abs(coins)),
    transactionType: coins > 0 ? 1 : 2,
    createTime: timeText(at),
  }))
  const asked = page(rows, query)
  return {
    totalPayEuro: String(sumOfCoins(entries.filter(({ coins }) => coins > 0))),
    totalExpense: String(sumOfCoins(entries.filter(({ coins }) => coins < 0))),
    pages: asked.pages,
    page: asked,
  }
})

// The minors' refund

const periodDays = [30, 90, 180]

answer(euroBuy, ({ user, query }) => {
  const days = periodDays[Number(query.type)] ?? refuse('时间范围有误')
  const since = dayjs(now()).subtract(days, 'day').startOf('day').valueOf()
  const rows = purchasesOf(user.id)
    .filter(({ at }) => at >= since)
    .map((purchase) => ({
      orderNumber: purchase.number,
      euro: String(purchase.coins),
      amount: yuanText(purchase.fen),
      paymentTime: timeText(purchase.at),
      hasSuccessRefund: isRefunded(purchase),
      isDisplay: isRefunded(purchase),
    }))
  return page(rows, query)
})

answer(refundsave, ({ user, body }) => applyForRefund(user.id, body))

answer(refundDetail, ({ user }) => {
  const application = applicationOf(user.id)
  if (!application) return null
  const { purchases, stage, at, changedAt, reason = null, guardianName, refundMethod } = application
  return {
    count: purchases.length,
    amount: yuanText(fenOf(purchases)),
    status: refundStages.indexOf(stage),
    createTime: timeText(at),
    updateTime: changedAt ? timeText(changedAt) : null,
    reason,
    guardianName,
    refundMethod,
  }
})
