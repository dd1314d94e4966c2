import dayjs from 'dayjs'
import { accountById } from '../account/accounts'
import { members, personById } from '../community/people'
import { birthdayOf } from '../safety/fitness'
import { now, seeded } from '../state'

/** What drift notes know of a person besides name and portrait. The strangers are the members. */

/** Of the members, by their place in the list. */
const ages = [
  24, 33, 28, 42, 30, 36, 21, 39, 27, 26, 31, 23, 32, 29, 25, 45, 27, 48, 34, 30, 55, 22, 19, 37,
]

const placeOf = (id: string) => members.findIndex((member) => member.id === id)

export const isStranger = (id: string) => placeOf(id) >= 0

/** "yyyy-mm-dd"; empty for an account without a real name. */
export function bornOn(id: string) {
  const account = accountById(id)
  if (account) return birthdayOf(account)
  const place = placeOf(id)
  if (place < 0) return ''
  const year = dayjs(now()).year() - ages[place] - 1
  return dayjs(`${year}-12-31`)
    .subtract((place * 97) % 365, 'day')
    .format('YYYY-MM-DD')
}

export function ageOf(id: string) {
  const birthday = bornOn(id)
  return birthday ? dayjs(now()).diff(birthday, 'year') : undefined
}

/** What the accounts' phones reported last. */
const reports = seeded(() => new Map<string, { isOnline: boolean; cityCode: string }>())

export const comeOnline = (id: string, cityCode: string) =>
  void reports().set(id, { isOnline: true, cityCode })

export const goOffline = (id: string) =>
  void reports().set(id, { isOnline: false, cityCode: cityCodeOf(id) })

export const isOnline = (id: string) => reports().get(id)?.isOnline ?? placeOf(id) % 3 === 0

/** Of a district or a city; empty where it isn't known. */
export const cityCodeOf = (id: string) =>
  reports().get(id)?.cityCode ?? personById(id)?.cityCode ?? ''
