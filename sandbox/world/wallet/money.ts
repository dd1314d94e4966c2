import dayjs from 'dayjs'
import { now } from '../state'

/** Money is added up in fen, where sums are exact. */
export const toFen = (yuan: number | string) => Math.round(Number(yuan) * 100)

/** As the app reads an amount: "38.50". */
export const yuanText = (fen: number) => (fen / 100).toFixed(2)

export const fenOf = (items: { fen: number }[]) => items.reduce((sum, { fen }) => sum + fen, 0)

/** A user's records, the latest first; of two in one moment, the one written last. */
export const ownedBy = <Item extends { userId: string; at: number }>(
  items: Item[],
  userId: string,
) =>
  items
    .filter((item) => item.userId === userId)
    .reverse()
    .sort((one, other) => other.at - one.at)

/** For seeds: some time in the evening of an earlier day. */
export const daysAgo = (days: number) =>
  dayjs(now())
    .subtract(days, 'day')
    .startOf('day')
    .add(19 * 3600 + ((days * 2447) % 10_800), 'second')
    .valueOf()
