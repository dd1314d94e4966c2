import dayjs from 'dayjs'
import { outdoorRun } from '../../../src/api/sports'
import { refuse } from '../../answer'
import { button, choice } from '../../controls'
import { demoUser, userWith } from '../../world/account/accounts'
import { personWith } from '../../world/community/people'
import { pairsOf, partnerIn } from '../../world/matching/pairs'
import { keepProfile, ownProfile } from '../../world/matching/profiles'
import { candidatesFor, like, setSwipesLeft, swipeOf, unpair } from '../../world/matching/swipes'
import { visit, visitsTo } from '../../world/matching/visits'
import { effortOf } from '../../world/sport/efforts'
import { keepWorkout } from '../../world/sport/workouts'
import { now } from '../../world/state'

export const leaveSwipes = (count: number, phone?: string) =>
  setSwipesLeft(userWith(phone).id, count)

/** Spares another account the editor. */
export const giveProfile = (phone: string) =>
  keepProfile(userWith(phone).id, ownProfile(demoUser.id))

const candidate = (userId: string, fits: (other: string) => boolean) =>
  candidatesFor(userId, '').find((profile) => fits(profile.userId))?.userId ??
  refuse('所有人都已经这样做过了')

function beLiked(userId: string) {
  const admirer = candidate(userId, (other) => !swipeOf(other, userId))
  like(admirer, userId)
  return `${personWith(admirer).name}喜欢了你`
}

function beVisited(userId: string) {
  const visitor = candidate(userId, (other) => !visitsTo(userId).some(({ from }) => from === other))
  visit(visitor, userId)
  return `${personWith(visitor).name}看了你的资料`
}

const firstPairOf = (userId: string) => pairsOf(userId)[0] ?? refuse('还没有搭子')

function partnerRuns(userId: string) {
  const partner = personWith(partnerIn(firstPairOf(userId), userId))
  const effort = effortOf({
    projectType: outdoorRun.projectType,
    km: 5.2,
    minutes: 33,
    weight: 60,
    height: 170,
  })
  // It counts for today only if it began today.
  const startedAt = Math.max(now() - effort.seconds * 1000, dayjs(now()).startOf('day').valueOf())
  keepWorkout({ ...effort, userId: partner.id, startedAt, finishedAt: now() })
  return `${partner.name}跑完了，重新进入搭子空间即可看到`
}

function partnerLeaves(userId: string) {
  const pair = firstPairOf(userId)
  const partner = personWith(partnerIn(pair, userId))
  unpair(partner.id, pair)
  return `${partner.name}解除了关系`
}

export const controls = [
  choice('今日剩余滑卡次数', { 用完: 0, 一次: 1, 二十次: 20 }, ({ user }, count) =>
    leaveSwipes(count, user.phone),
  ),
  button('有人喜欢我', ({ user }) => beLiked(user.id)),
  button('有人看过我', ({ user }) => beVisited(user.id)),
  button('搭子跑完 5 公里', ({ user }) => partnerRuns(user.id)),
  button('搭子解除关系', ({ user }) => partnerLeaves(user.id)),
]
