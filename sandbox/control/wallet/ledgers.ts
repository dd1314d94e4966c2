import { typed } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { payIn } from '../../world/wallet/balance'
import { grantCoins } from '../../world/wallet/coins'

/** The staff pays yuan into a balance. */
export const credit = (yuan: number, phone?: string) =>
  void payIn(userWith(phone).id, yuan, '平台奖励')

export const grant = (coins: number, phone?: string) => grantCoins(userWith(phone).id, coins)

export const controls = [
  typed('余额入账（元）', '38.5', ({ user }, yuan) => credit(Number(yuan), user.phone)),
  typed('赠送S币', '1000', ({ user }, coins) => grant(Number(coins), user.phone)),
]
