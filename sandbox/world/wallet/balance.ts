import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { ordersOf, timeOf } from '../orders/orders'
import { newId, now, seeded } from '../state'
import { daysAgo, fenOf, ownedBy, toFen } from './money'

/** Why money moves, with the number that the app knows it by. */
export const entryKinds = {
  gymCharge: 47,
  doorCredit: 48,
  onlineCredit: 105,
  /** Red packets, and whatever else comes in without an order. */
  reward: 128,
  withdrawal: 20,
} as const

export interface BalanceEntry {
  number: string
  userId: string
  at: number
  kind: keyof typeof entryKinds
  subject: string
  /** Negative: it left the balance. */
  fen: number
  /** The lesson that it is about. */
  orderNumber?: string
}

type Seed = [daysAgo: number, kind: BalanceEntry['kind'], subject: string, yuan: number]

const demoSeeds: Seed[] = [
  [118, 'reward', '新人注册红包', 8.8],
  [96, 'reward', '运动打卡红包', 20],
  [83, 'reward', '月度运动挑战奖金', 66],
  [74, 'withdrawal', '提现到支付宝', -50],
  [58, 'reward', '运动打卡红包', 20],
  [41, 'reward', '城市线上跑完赛奖金', 88],
  [35, 'withdrawal', '提现到支付宝', -100],
  [27, 'reward', '运动打卡红包', 20],
  [14, 'reward', '月度运动挑战奖金', 66],
  [2, 'reward', '连续打卡红包', 6.7],
]

/** By the order's kind. */
const demoLessons = [
  [1, 'doorCredit', '上门课程迟到补偿', 30],
  [2, 'onlineCredit', '在线课程中断补偿', 25],
  [7, 'gymCharge', '场馆超时费', -12],
] as const

function demoEntries(): BalanceEntry[] {
  const userId = demoUser.id
  const plain = demoSeeds.map(([days, kind, subject, yuan]) => {
    return { number: newId(), userId, at: daysAgo(days), kind, subject, fen: toFen(yuan) }
  })
  const ofLessons = demoLessons.flatMap(([orderKind, kind, subject, yuan]) => {
    const order = ordersOf(userId).find(
      (lesson) => lesson.kind === orderKind && (timeOf(lesson, 'finished') ?? now()) < daysAgo(2),
    )
    if (!order) return []
    const at = timeOf(order, 'finished')! + 25 * 60_000
    return {
      number: newId(),
      userId,
      at,
      kind,
      subject,
      fen: toFen(yuan),
      orderNumber: order.number,
    }
  })
  return [...plain, ...ofLessons]
}

const ledger = seeded(demoEntries)

export const balanceEntriesOf = (userId: string) => ownedBy(ledger(), userId)

/** In fen. */
export const fundsOf = (userId: string) => fenOf(balanceEntriesOf(userId))

/** The only way in which a balance changes. It never falls below zero. */
export function enter(draft: Omit<BalanceEntry, 'number' | 'at'>, at = now()) {
  if (!Number.isSafeInteger(draft.fen) || !draft.fen) refuse('金额有误')
  if (fundsOf(draft.userId) + draft.fen < 0) refuse('余额不足')
  const entry = { ...draft, number: newId(), at }
  ledger().push(entry)
  return entry
}

/** Pays a red packet or another reward into the balance; `at` is for seeds. */
export function payIn(userId: string, yuan: number, subject: string, at = now()) {
  if (!(yuan > 0)) refuse('金额有误')
  return enter({ userId, kind: 'reward', subject, fen: toFen(yuan) }, at)
}
