import dayjs from 'dayjs'
import { refuse } from '../../answer'
import { isStored } from '../../storage'
import type { Account } from '../account/accounts'
import { birthdayOf } from '../safety/fitness'
import { now } from '../state'

/** From January on: the sign in which a month begins, and the day on which the next takes over. */
const signs = '摩羯 水瓶 双鱼 白羊 金牛 双子 巨蟹 狮子 处女 天秤 天蝎 射手'.split(' ')
const turns = [20, 19, 21, 20, 21, 22, 23, 23, 23, 24, 23, 22]

export function starSignOf(birthday: string) {
  const day = dayjs(birthday)
  return `${signs[(day.month() + Number(day.date() >= turns[day.month()])) % 12]}座`
}

/** What the homepage tells of somebody who has an account. */
export function homepageOf(account: Account) {
  const { cover = null, level, sorvekUserRight, dongDongRight, pairLinkRight } = account
  const birthday = birthdayOf(account)
  return {
    cover,
    level,
    age: birthday ? dayjs(now()).diff(birthday, 'year') : null,
    starSign: birthday ? starSignOf(birthday) : '',
    sorvekUserRight,
    dongDongRight,
    pairLinkRight,
  }
}

export function setCover(account: Account, cover: string) {
  if (!isStored(cover)) refuse('背景图片无效，请重新上传')
  account.cover = cover
}
