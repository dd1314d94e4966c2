/** People and pairs as the backend writes them out. */
import dayjs from 'dayjs'
import { male, female } from '../../../src/api/model'
import type * as api from '../../../src/api/pairLink'
import { accountById } from '../account/accounts'
import { ageAndSignOf } from '../community/birthdays'
import { personWith } from '../community/people'
import { chance } from '../sport/chance'
import { inFamily, sumOf, workoutsOn } from '../sport/days'
import { now } from '../state'
import { labelNames } from './labels'
import { daysOf, partnerIn, type Pair } from './pairs'
import { othersProfile, type Profile } from './profiles'
import { districtOf, kmBetween } from './whereabouts'

export function faceOf(userId: string) {
  const { name, avatar } = personWith(userId)
  return { userId, userName: name, userAvatar: avatar }
}

export function particularsOf(userId: string, viewerId: string) {
  const district = districtOf(userId)
  const { age, starSign } = ageAndSignOf(userId)
  return {
    ...faceOf(userId),
    sex: personWith(userId).sex ?? female,
    age: age ?? 0,
    starSign,
    city: district ? district.city || district.province : '',
    district: district?.name ?? '',
    distance: kmBetween(viewerId, userId),
  }
}

export const cardOf = (profile: Profile, viewerId: string): api.PairLinkCandidate => ({
  ...particularsOf(profile.userId, viewerId),
  id: profile.id,
  showPhoto: profile.showPhotoList[0],
  sportsPreferenceList: labelNames('sportsPreference', profile.sportsPreference),
})

function bodyOf(userId: string) {
  const account = accountById(userId)
  if (account) return { height: account.height ?? null, weight: account.weight ?? null }
  const [height, weight] = personWith(userId).sex === male ? [171, 64] : [158, 48]
  const more = Math.round(chance(userId, 'build') * 14)
  return { height: height + more, weight: weight + more }
}

export const personOf = (profile: Profile, viewerId: string): api.PairLinkPerson => ({
  ...profile,
  ...cardOf(profile, viewerId),
  ...bodyOf(profile.userId),
  sportsFrequencyList: labelNames('sportsFrequency', profile.sportsFrequency),
  sportsLevelList: labelNames('sportsLevel', profile.sportsLevel),
})

export function entryOf(userId: string, viewerId: string): api.PairLinkSwipeEntry {
  const { userName, age, sex, city, distance, showPhoto } = cardOf(othersProfile(userId), viewerId)
  return { userName, userAge: age, userSex: sex, city, distance, showPhoto }
}

export function timeSince(at: number) {
  const units = [
    ['day', '天'],
    ['hour', '小时'],
    ['minute', '分钟'],
  ] as const
  for (const [unit, name] of units) {
    const count = dayjs(now()).diff(at, unit)
    if (count) return `${count}${name}前`
  }
  return '刚刚'
}

export function spaceOf(pair: Pair, viewerId: string): api.PairLinkSpace {
  const other = personWith(partnerIn(pair, viewerId))
  return {
    ...faceOf(viewerId),
    id: pair.id,
    otherUserId: other.id,
    otherUserName: other.name,
    otherUserAvatar: other.avatar,
    days: daysOf(pair),
    background: pair.background,
  }
}

export const targetDayOf = (pair: Pair, date: string, viewerId: string): api.SportTargetDay => ({
  date,
  items: pair.targets
    .filter((target) => target.date === date)
    .map(({ id, sportType, km }) => ({
      id,
      sportType,
      sportValue: km,
      targetType: 1,
      sports: [viewerId, partnerIn(pair, viewerId)].map((userId) => {
        const covered = sumOf(inFamily(workoutsOn(userId, date), sportType)).km
        return { ...faceOf(userId), sportMileage: covered ? covered.toFixed(2) : undefined }
      }),
    })),
})
