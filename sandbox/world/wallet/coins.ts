import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { coaches } from '../booking/coaches'
import { newId, now, seeded } from '../state'
import { daysAgo, ownedBy, toFen } from './money'

export interface CoinEntry {
  /** A purchase's is its order's. */
  number: string
  userId: string
  at: number
  /** "granted" came without a payment; "returned" went back with a refund. */
  kind: 'bought' | 'granted' | 'given' | 'returned'
  subject: string
  /** Negative: they were spent. */
  coins: number
  /** What a purchase cost; else 0. */
  fen: number
  /** Who got a gift. */
  to?: { name: string; avatar: string }
}

const bought = { kind: 'bought', subject: 'S币充值' } as const

const demoPurchases = [
  [121, 6],
  [104, 30],
  [77, 18],
  [62, 68],
  [44, 30],
  [26, 98],
  [17, 6],
  [8, 30],
  [1, 18],
]

/** Each with the coach's place among all. */
const demoGifts = [
  [110, 1, 52],
  [99, 3, 188],
  [70, 0, 99],
  [55, 2, 520],
  [38, 1, 188],
  [22, 4, 520],
  [12, 0, 199],
  [5, 3, 99],
  [3, 1, 52],
  [2, 2, 23],
]

function demoEntries(): CoinEntry[] {
  const on = (days: number) => ({ number: newId(), userId: demoUser.id, at: daysAgo(days) })
  return [
    ...demoPurchases.map(([days, yuan]) => ({
      ...on(days),
      ...bought,
      coins: yuan * 10,
      fen: toFen(yuan),
    })),
    ...demoGifts.map(([days, coach, coins]): CoinEntry => {
      const { name, avatar } = coaches[coach]
      const to = { name, avatar }
      return { ...on(days), kind: 'given', subject: '直播课送礼物', coins: -coins, fen: 0, to }
    }),
  ]
}

const ledger = seeded(demoEntries)

export const coinEntriesOf = (userId: string) => ownedBy(ledger(), userId)

export const sumOfCoins = (entries: CoinEntry[]) =>
  entries.reduce((sum, { coins }) => sum + Math.abs(coins), 0)

export const coinsOf = (userId: string) =>
  coinEntriesOf(userId).reduce((sum, { coins }) => sum + coins, 0)

/** All that the user has ever spent on gifts. */
export const coinsGivenBy = (userId: string) =>
  sumOfCoins(coinEntriesOf(userId).filter(({ kind }) => kind === 'given'))

/** What was paid for with money: it can be refunded and invoiced. */
export const purchasesOf = (userId: string) =>
  coinEntriesOf(userId).filter(({ kind }) => kind === 'bought')

/** The purchases that a call names: at least one, each the user's own and named once. */
export function purchasesAmong(userId: string, numbers: string[]) {
  const purchases = purchasesOf(userId).filter(({ number }) => numbers.includes(number))
  if (!numbers.length) refuse('请选择订单')
  return purchases.length === numbers.length ? purchases : refuse('订单不存在')
}

type Draft = Pick<CoinEntry, 'kind' | 'subject' | 'coins'> & Partial<CoinEntry>

function enter(userId: string, draft: Draft) {
  if (coinsOf(userId) + draft.coins < 0) refuse('S币余额不足，请先充值')
  ledger().push({ number: newId(), userId, at: now(), fen: 0, ...draft })
}

const counted = (coins: number) =>
  Number.isSafeInteger(coins) && coins > 0 ? coins : refuse('S币数量有误')

/** Pays a gift, or refuses it: `spendCoins(user.id, 52, '直播课送礼物', coach)`. */
export const spendCoins = (
  userId: string,
  coins: number,
  subject: string,
  { name, avatar }: { name: string; avatar: string },
) => enter(userId, { kind: 'given', subject, coins: -counted(coins), to: { name, avatar } })

export const grantCoins = (userId: string, coins: number, subject = '平台赠送') =>
  enter(userId, { kind: 'granted', subject, coins: counted(coins) })

export const addPurchase = (
  userId: string,
  purchase: Pick<CoinEntry, 'coins' | 'fen'> & Partial<Pick<CoinEntry, 'number' | 'at'>>,
) => enter(userId, { ...bought, ...purchase })

/** With a refund the coins go back, as far as they are still there. */
export function takeCoinsBack(userId: string, coins: number, subject: string) {
  const left = Math.min(coins, coinsOf(userId))
  if (left) enter(userId, { kind: 'returned', subject, coins: -left })
}
