/** How old anybody is, the same on every page. */
import dayjs from 'dayjs'
import { accountById } from '../account/accounts'
import { birthdayOf } from '../safety/fitness'
import { now } from '../state'
import { members, seekers } from './people'

const told = [...members, ...seekers]

/** Of the members and seekers, by their place in the list. */
const ages = [
  24, 33, 28, 42, 30, 36, 21, 39, 27, 26, 31, 23, 32, 29, 25, 45, 27, 48, 34, 30, 55, 22, 19, 37,
  25, 28, 27, 30, 24, 29, 23, 31, 26, 25, 27, 22, 32, 28, 24, 23, 30, 26,
]

/** "yyyy-mm-dd"; empty for a coach. */
export function bornOn(id: string) {
  const account = accountById(id)
  if (account) return birthdayOf(account)
  const place = told.findIndex((person) => person.id === id)
  if (place < 0) return ''
  const day = dayjs('2001-12-31')
    .subtract((place * 97) % 365, 'day')
    .format('MM-DD')
  const isToCome = day > dayjs(now()).format('MM-DD')
  return `${dayjs(now()).year() - ages[place] - Number(isToCome)}-${day}`
}

export function ageOf(id: string) {
  const birthday = bornOn(id)
  return birthday ? dayjs(now()).diff(birthday, 'year') : undefined
}

/** From January on: the sign in which a month begins, and the day on which the next takes over. */
const signs = '摩羯 水瓶 双鱼 白羊 金牛 双子 巨蟹 狮子 处女 天秤 天蝎 射手'.split(' ')
const turns = [20, 19, 21, 20, 21, 22, 23, 23, 23, 24, 23, 22]

export function starSignOf(birthday: string) {
  if (!birthday) return ''
  const day = dayjs(birthday)
  return `${signs[(day.month() + Number(day.date() >= turns[day.month()])) % 12]}座`
}

export const ageAndSignOf = (id: string) => ({
  age: ageOf(id) ?? null,
  starSign: starSignOf(bornOn(id)),
})
