import type { Numeric } from '@/api/model'

/** In yuan with two decimals. It is added up in fen, where sums are exact. */
export const totalOf = (records: { amount: Numeric }[]) =>
  (records.reduce((fen, { amount }) => fen + Math.round(Number(amount) * 100), 0) / 100).toFixed(2)
