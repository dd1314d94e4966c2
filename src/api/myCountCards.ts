import type { CountCard, CountCardUseRecord } from './countCard'
import { get } from './endpoint'

/** The user's cards by status. */
export { myCards as getList } from './booking'

/** One of the user's cards, with its purchase. */
export const getDetail = get<{ cardNo: string }, CountCard>('/qen-user/api/measuredUser/detail')

/** What a card was used for. */
export const getUse = get<{ cardNo: string }, CountCardUseRecord[]>(
  '/qen-user/api/measuredUser/useRecords',
)
