/** 12345 is "12,345". */
export const formatNumberWithCommas = (amount: number) => amount.toLocaleString('en-US')

/** For a progress line: whole per cent, and no more than it holds. */
export const percentOf = (part: number, whole: number) =>
  whole > 0 ? Math.min(Math.floor((part * 100) / whole), 100) : 0
