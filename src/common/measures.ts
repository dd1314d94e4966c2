import type { Numeric } from '@/api/model'

/** A figure of a reply: dashes until that has come, and a zero where it has none. */
export const orDashes = (figure?: Numeric | null) => (figure === undefined ? '--' : figure || 0)

/**
 * Keeps what is a height, weight or the like while it is typed: digits, at most one point and two
 * decimals. Text that doesn't begin so becomes empty.
 */
export const handleInput = (text: string) => /^\d*\.?\d{0,2}/.exec(text)?.[0] ?? ''

/** A way in metres as it is read: 850m, 2km. */
export const distanceText = (metres: number) =>
  metres < 1000 ? `${metres}m` : `${Math.round(metres / 1000)}km`

/**
 * A total above 10000 in ten thousands, cut after one decimal: 99999 is 9.9w, 100000 is 10w and
 * 100001 is 10.0w. `plain` writes the smaller ones.
 */
export const inTenThousands = (total: number, plain: (total: number) => string = String) =>
  total > 10_000
    ? `${(Math.trunc(total / 1000) / 10).toFixed(total % 10_000 ? 1 : 0)}w`
    : plain(total)
