import type { Numeric } from '@/api/model'

/** Money is paid out in tens of yuan. */
const step = 10

export const mostOf = (balance: Numeric) => step * Math.floor(Number(balance) / step)

/** Why what was typed can't be withdrawn; nothing when it can. */
export function faultOfAmount(typed: string, balance: Numeric) {
  const amount = /^\d*\.?\d*$/.test(typed) ? Number(typed) : NaN
  if (!(amount > 0)) return '请输入提现金额或提现金额不可为0'
  if (amount > Number(balance)) return '请输入小于可提现金额的金额'
  return amount % step ? '提现金额必须是10的倍数' : undefined
}
