import { get, post, postOnce } from './endpoint'
import type { Flag, Numeric, PageQuery, PageResult } from './model'

export interface WalletDetail {
  /** In yuan. */
  balance: Numeric
  /** Coins. */
  euro: Numeric
  /** 1: the balance is hidden. */
  isPrivacy: Flag
  /** How far a refund for a minor has come, for the user. */
  refundStatus?: string | null
}

export interface BalanceTransaction {
  subject: string
  /** In yuan, without sign. */
  amount: Numeric
  createTime: string
  /** 48, 105, 106 and 128 are income. */
  transactionType: number
  orderNo: string
  /** There is an order to look at. */
  showDetail: boolean
}

export interface WithdrawRecord {
  /** In yuan. */
  withdrawAmount: Numeric
  withdrawStatusDesc: string
  withdrawTime: string
  /** 1 Alipay, else WeChat. */
  accountType: number
}

/** Where withdrawn money goes. */
export interface WithdrawAccount {
  /** Its number at the provider. */
  accountNo: string
  /** 1 Alipay. */
  accountType: number
  accountTypeDesc: string
  /** The holder. Empty: not bound. */
  nickName: string
}

/** Coins on sale. */
export interface CoinPackage {
  id: string
  /** In yuan. */
  amount: Numeric
  /** Coins. */
  qencoin: Numeric
  /** Its name in the App Store. */
  productId?: string
}

export interface CoinTransaction {
  subject: string
  /** The other side. */
  accountName: string
  accountAvatar: string
  /** Coins, without sign. */
  euro: Numeric
  /** 1 bought, 2 spent. */
  transactionType: number
  createTime: string
}

/** Coins that a minor may have bought. */
export interface CoinPurchase {
  orderNumber: string
  euro: Numeric
  /** In yuan. */
  amount: Numeric
  paymentTime: string
  /** Already refunded. */
  hasSuccessRefund: boolean
  /** "全部选择" leaves it out. */
  isDisplay: boolean
}

/** Asks for a minor's purchases back. Pictures are addresses, several joined by ",". */
export interface MinorRefundForm {
  guardianName: string
  guardianId: string
  guardianPhone: string
  explains: string
  householdPhotoGuardian: string
  householdPhotoUnder: string
  birthCertificate: string
  otherMaterials: string
  /** In yuan, all purchases together. */
  amount: string
  list: (CoinPurchase & { orderAmount: Numeric })[]
  /** 1 Alipay, 2 WeChat. */
  refundMethod: number
  refundMethodAccount: string
  /** The SMS check of the guardian's number. */
  code: string
  uuid: string
}

export interface MinorRefundDetail {
  /** Purchases. */
  count: number
  /** In yuan. */
  amount: Numeric
  /** 0 asked for, 1 in review, 2 failed, 3 refunded. */
  status: number
  createTime: string
  updateTime: string | null
  /** Why it failed. */
  reason: string | null
  guardianName: string
  /** 1 Alipay, else WeChat. */
  refundMethod: number
}

/** How many coupons the user holds. */
export const userCouponCount = get<object, Numeric>('/qen-user/api/user/coupon/userCouponCount')

/** The user's money and coins. */
export const walletDetail = get<object, WalletDetail>('/qen-user/api/userWallet/my-wallet-detail')

/** Hides or shows the balance. */
export const walletPrivacy = post<{ isPrivacy: Flag }, void>('/qen-user/api/wallet/privacy')

/** What came into the balance and left it. */
export const balanceList = get<PageQuery, PageResult<BalanceTransaction>>(
  '/qen-user/api/wallet/balance/transactions/page',
)

/** The user's withdrawals. */
export const withdrawList = get<PageQuery, PageResult<WithdrawRecord>>(
  '/qen-user/api/wallet/balance/withdraw/page',
)

/** The accounts to which the user can withdraw. */
export const account = get<object, WithdrawAccount[]>('/qen-user/api/wallet/account/query')

/** Binds the Alipay account that `authInfo` told. */
export const bindAccount = postOnce<
  { accountNo: string; accountType: 1; nickName: string; realname: '' },
  void
>('/qen-user/api/wallet/account/bind')

/** Whose Alipay account it is. */
export const authInfo = post<
  { accessToken: string; type: 1 },
  { userId: string; nickName: string }
>('/qen-pay/api/apy/authInfo')

/** Turns Alipay's authorization code into a pass to the account's data. */
export const authToken = post<{ code: string; type: 1 }, { accessToken: string }>(
  '/qen-pay/api/apy/authToken',
)

/** What the user signs to authorize Alipay. */
export const toAuth = post('/qen-pay/api/apy/toAuth')

/** What Alipay needs to ask the user for the authorization. */
export const toSimpleAuth = post<{ type: 1 }, { appId: string; scope: string }>(
  '/qen-pay/api/apy/toSimpleAuth',
)

/** Unbinds an account after an SMS check. */
export const unbind = postOnce<
  { code: string; uuid: string; accountNo: string; accountType: number },
  void
>('/qen-user/api/wallet/account/unbind')

/** Pays the balance out, by the withdraw password. */
export const withdraw = postOnce<
  { accountNo: string; accountType: number; withdrawAmount: Numeric; password: string },
  void
>('/qen-user/api/wallet/balance/withdraw')

/** The coins on sale, for each platform. */
export const amountQenCoinList = get<
  object,
  { androidList: CoinPackage[]; iosList: CoinPackage[] }
>('/qen-pay/v1/amountQenCoin/list')

/** Orders coins and answers the order number. */
export const recharge = post<{ coinId: string; coinAmount: Numeric; coinNum: Numeric }, string>(
  '/qen-pay/api/recharge/create',
)

/** Hands in a purchase made in the App Store, of coins or of a membership. */
export const applePay = post<{ receipt: string; transactionId: string }, void>(
  '/qen-pay/api/apy/applePay',
)

/** The coins bought and spent in a month, "2026-01". */
export const euroList = get<
  PageQuery & { createTime: string },
  {
    /** Of the month. */
    totalPayEuro: Numeric
    totalExpense: Numeric
    pages: number
    page: PageResult<CoinTransaction>
  }
>('/qen-user/api/wallet/euro/transactions/page')

/** The user's purchases of coins: 0 the last 30 days, 1 three months, 2 half a year. */
export const euroBuy = get<PageQuery & { type: number }, PageResult<CoinPurchase>>(
  '/qen-user/api/wallet/euro/buy/page',
)

/** Asks for a minor's purchases back. */
export const refundsave = postOnce<MinorRefundForm, void>('/qen-user/api/user-refund/save')

/** How far the refund for a minor has come. Null: none was asked for. */
export const refundDetail = get<object, MinorRefundDetail | null>(
  '/qen-user/api/user-refund/app/detail',
)

/** Checks the old withdraw password before a new one is chosen. */
export const checkOld = post<{ oldPassword: string }, void>(
  '/qen-user/api/wallet/withdraw/old-password/check',
)
