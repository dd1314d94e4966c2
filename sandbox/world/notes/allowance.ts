import dayjs from 'dayjs'
import type { Account } from '../account/accounts'
import { holdsRight } from '../rewards/rights'
import { now, seeded } from '../state'
import { hasDiaryAward } from './diaryAward'

/** How many notes a user may throw and pick up in a day. Each kind is counted by itself. */
export type Kind = 'throw' | 'take'

const used = seeded(() => new Map<string, number>())
const keyOf = ({ id }: Account, kind: Kind) => `${id} ${kind} ${dayjs(now()).format('YYYYMMDD')}`

const allowanceOf = (account: Account) =>
  (holdsRight(account, 'dong_dong') ? 100 : 50) + (hasDiaryAward(account.id) ? 5 : 0)

export const usedBy = (account: Account, kind: Kind) => used().get(keyOf(account, kind)) ?? 0

export const leftFor = (account: Account, kind: Kind) =>
  Math.max(allowanceOf(account) - usedBy(account, kind), 0)

export const useOne = (account: Account, kind: Kind) =>
  void used().set(keyOf(account, kind), usedBy(account, kind) + 1)

export const setLeft = (account: Account, kind: Kind, left: number) =>
  void used().set(keyOf(account, kind), allowanceOf(account) - left)

/** Whom the backend offers the right after each chat message, until they hold it. */
export const askedToJoin = seeded(() => new Set<string>())

export const needsRightToChat = (account: Account) =>
  askedToJoin().has(account.id) && !holdsRight(account, 'dong_dong')
