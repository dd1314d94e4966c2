/** What becomes of a won thing or fitness card. All other wins are handed over at once. */
import dayjs from 'dayjs'
import type { Address } from '../../../src/api/address'
import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { demoParcelAddress, parcelAddressOf } from '../account/addresses'
import { now, seeded } from '../state'
import { awards } from './awards'
import { winsOf, type Win } from './wins'

/** `open` until somebody acts, or the time is up. */
export type PrizeStage = 'open' | 'claimed' | 'shipped' | 'received' | 'redeemed' | 'expired'

interface Claim {
  stage: PrizeStage
  address?: Omit<Address, 'id'>
}

const steps = {
  claimed: { kind: 'thing', after: 'open' },
  shipped: { kind: 'thing', after: 'claimed' },
  received: { kind: 'thing', after: 'shipped' },
  redeemed: { kind: 'card', after: 'open' },
} as const
export type PrizeStep = keyof typeof steps

/** The last moment at which it can be claimed or redeemed. */
export const deadlineOf = ({ at }: Win) => dayjs(at).add(30, 'day').endOf('day').valueOf()

/** By the win. The demo user has had the mat sent, and has been to the lesson. */
const claims = seeded(() => {
  const first = (award: Win['award']) => winsOf(demoUser.id).findLast((won) => won.award === award)!
  return new Map<string, Claim>([
    [first(awards.mat).id, { stage: 'received', address: demoParcelAddress }],
    [first(awards.lesson).id, { stage: 'redeemed' }],
  ])
})

export const stageOf = (won: Win): PrizeStage =>
  claims().get(won.id)?.stage ?? (now() > deadlineOf(won) ? 'expired' : 'open')

export const destinationOf = (won: Win) => claims().get(won.id)?.address

export const prizeOf = (userId: string, id: string) =>
  winsOf(userId).find((won) => won.id === id) ?? refuse('奖品不存在')

export const awaits = (won: Win, step: PrizeStep) =>
  won.award.kind === steps[step].kind && stageOf(won) === steps[step].after

export function movePrize(won: Win, stage: PrizeStep, address = destinationOf(won)) {
  if (!awaits(won, stage)) {
    refuse(stageOf(won) === 'expired' ? '奖品已过期' : '该奖品已领取或无需领取')
  }
  claims().set(won.id, { stage, address })
}

export const claimPrize = (userId: string, id: string, addressId: string) =>
  movePrize(prizeOf(userId, id), 'claimed', { ...parcelAddressOf(userId, addressId) })
