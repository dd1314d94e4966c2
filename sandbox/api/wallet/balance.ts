import {
  account,
  authInfo,
  authToken,
  balanceList,
  bindAccount,
  toSimpleAuth,
  unbind,
  walletDetail,
  walletPrivacy,
  withdraw,
  withdrawList,
} from '../../../src/api/wallet'
import { answer, page, refuse } from '../../answer'
import { checkCode, codeFailures, spendCode } from '../../world/account/smsCodes'
import { seeded, timeText } from '../../world/state'
import { alipayApp, holderBy, tokenFor } from '../../world/wallet/alipay'
import { balanceEntriesOf, entryKinds, fundsOf } from '../../world/wallet/balance'
import { coinsOf } from '../../world/wallet/coins'
import { applicationOf } from '../../world/wallet/minorRefunds'
import { yuanText } from '../../world/wallet/money'
import {
  bindPayee,
  payeeOf,
  payOut,
  unbindPayee,
  withdrawalsOf,
  withdrawalStates,
} from '../../world/wallet/withdrawals'

/** The users who hide their balance. */
const hiding = seeded(() => new Set<string>())

const refundTexts = {
  applied: '已申请',
  inReview: '审核中',
  failed: '退款失败',
  refunded: '已退款',
}

answer(walletDetail, ({ user }) => {
  const application = applicationOf(user.id)
  return {
    balance: yuanText(fundsOf(user.id)),
    euro: String(coinsOf(user.id)),
    isPrivacy: hiding().has(user.id) ? (1 as const) : (0 as const),
    refundStatus: application ? refundTexts[application.stage] : null,
  }
})

answer(walletPrivacy, ({ user, body }) => void hiding()[body.isPrivacy ? 'add' : 'delete'](user.id))

answer(balanceList, ({ user, query }) =>
  page(
    balanceEntriesOf(user.id).map(({ number, at, kind, subject, fen, orderNumber }) => ({
      subject,
      amount: yuanText(Math.abs(fen)),
      createTime: timeText(at),
      transactionType: entryKinds[kind],
      orderNo: orderNumber ?? number,
      showDetail: Boolean(orderNumber),
    })),
    query,
  ),
)

// Withdrawing

answer(withdraw, ({ user, body }) => payOut(user, Number(body.withdrawAmount), body, body.password))

answer(withdrawList, ({ user, query }) =>
  page(
    withdrawalsOf(user.id).map(({ at, fen, state }) => ({
      withdrawAmount: yuanText(fen),
      withdrawStatusDesc: withdrawalStates[state],
      withdrawTime: timeText(at),
      accountType: 1,
    })),
    query,
  ),
)

// The account that the money goes to

answer(account, ({ user }) => {
  const payee = payeeOf(user.id)
  return payee ? [{ ...payee, accountType: 1, accountTypeDesc: '支付宝' }] : []
})

answer(toSimpleAuth, () => alipayApp)

answer(authToken, ({ user, body }) => ({ accessToken: tokenFor(user.id, body.code) }))

answer(authInfo, ({ user, body }) => {
  const { accountNo, nickName } = holderBy(user.id, body.accessToken)
  return { userId: accountNo, nickName }
})

answer(bindAccount, ({ user, body }) => bindPayee(user.id, body.accountNo))

answer(unbind, ({ user, body }) => {
  const failure = codeFailures[checkCode(body.uuid, user.phone, body.code)]
  if (failure) refuse(failure)
  unbindPayee(user.id, body)
  spendCode(body.uuid)
})
