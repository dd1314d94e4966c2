import type { SwipeAllowance, SwipeResult } from '../../../src/api/pairLink'
import { refuse } from '../../answer'
import type { Account } from '../account/accounts'
import { personWith } from '../community/people'
import { holdsRight } from '../rewards/rights'
import { reportTask } from '../rewards/reports'
import { inSameCity } from '../shell/regions'
import { dateOf } from '../sport/days'
import { seeded } from '../state'
import { endPair, makePair, pairBetween, partnerIn, type Pair } from './pairs'
import { allProfiles, mayMeet, othersProfile, ownProfile, type Profile } from './profiles'
import { earlierSwipes, likesBack } from './seeds'
import { districtOf } from './whereabouts'

/** What somebody last decided about another. */
export interface Swipe {
  from: string
  to: string
  likes: boolean
  /** By whom it is about. */
  read: boolean
}

/** The latest first. */
const swipes = seeded(earlierSwipes)

export const swipeOf = (from: string, to: string) =>
  swipes().find((known) => known.from === from && known.to === to)

export function decide(from: string, to: string, likes: boolean) {
  const earlier = swipeOf(from, to)
  if (earlier?.likes === likes) return
  if (earlier) swipes().splice(swipes().indexOf(earlier), 1)
  swipes().unshift({ from, to, likes, read: false })
}

export const likesBy = (userId: string) =>
  swipes().filter(({ from, to, likes }) => likes && from === userId && mayMeet(userId, to))

/** Those that still wait for the user's answer. */
export const likesFor = (userId: string) =>
  swipes().filter(
    ({ from, to, likes }) =>
      likes && to === userId && !swipeOf(userId, from) && mayMeet(userId, from),
  )

const swipesADay = 20

/** By user and day. */
const left = seeded(() => new Map<string, number>())

export const setSwipesLeft = (userId: string, count: number) =>
  void left().set(`${userId} ${dateOf()}`, count)

export function allowanceOf(account: Account): SwipeAllowance {
  const right = holdsRight(account, 'pair_link')
  const today = left().get(`${account.id} ${dateOf()}`) ?? swipesADay
  return { right, canSwipeCount: right ? swipesADay : today }
}

/** Whom the user hasn't decided on yet, the wanted sex first. Without a code, of any city. */
export function candidatesFor(userId: string, cityCode: string) {
  const { sexPreference } = ownProfile(userId)
  const isWanted = (profile: Profile) => personWith(profile.userId).sex === sexPreference
  return allProfiles()
    .filter(({ userId: other }) => other !== userId && !swipeOf(userId, other))
    .filter(({ userId: other }) => mayMeet(userId, other))
    .filter(({ userId: other }) => !cityCode || inSameCity(districtOf(other)?.code ?? '', cityCode))
    .sort((a, b) => Number(isWanted(b)) - Number(isWanted(a)))
}

/** Makes the pair when the other likes the user too. */
export function like(from: string, to: string) {
  decide(from, to, true)
  if (likesBack(to)) decide(to, from, true)
  return swipeOf(to, from)?.likes ? (pairBetween(from, to) ?? makePair(from, to)) : undefined
}

export function swipe(account: Account, other: string, likes: boolean): SwipeResult {
  const { id } = account
  ownProfile(id)
  othersProfile(other)
  if (other === id) refuse('不能选择自己')
  if (likes && !mayMeet(id, other)) refuse('暂时无法喜欢该用户')
  const { canSwipeCount, right } = allowanceOf(account)
  if (canSwipeCount <= 0) return { canSwipeCount, right }
  if (!right) setSwipesLeft(id, canSwipeCount - 1)
  reportTask(id, 'matching')
  // Only unpairing takes back the like of a partner.
  if (!likes && !pairBetween(id, other)) decide(id, other, false)
  return { ...allowanceOf(account), linkId: likes ? like(id, other)?.id : undefined }
}

/** Both likes end with the pair, so that neither can bring it back alone. */
export function unpair(userId: string, pair: Pair) {
  const other = partnerIn(pair, userId)
  endPair(pair)
  decide(userId, other, false)
  decide(other, userId, false)
}
