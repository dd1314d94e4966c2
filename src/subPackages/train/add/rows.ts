import { numberfilter } from '@/common/dates'

export const groupTitle = (index: number) => `第${numberfilter(index + 1)}组`

/** Swaps a row with the one above (-1) or below (1). */
export const move = <Row>(rows: Row[], index: number, by: -1 | 1) =>
  void rows.splice(index + by, 0, ...rows.splice(index, 1))

/** The copy stands right after its original, and shares nothing with it. */
export const duplicate = <Row>(rows: Row[], index: number) =>
  void rows.splice(index + 1, 0, JSON.parse(JSON.stringify(rows[index])) as Row)
