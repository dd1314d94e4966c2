import type { Numeric } from '@/api/model'

/** Without trailing zeros: 9990 fen are "99.9". */
export const yuanOf = (fen: Numeric = 0) => String(Number(fen) / 100)

/** "2025-06-30" of "2025-06-30 23:59:59". */
export const dateOf = (time: string) => time.split(' ')[0]
