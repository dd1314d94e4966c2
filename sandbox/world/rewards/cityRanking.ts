/** A city's users by their experience. */
import type { Account } from '../account/accounts'
import { members } from '../community/people'
import { inSameCity } from '../shell/regions'
import { chance } from '../sport/chance'
import { levelOfMember } from './levels'
import { experienceOf } from './tasks'

/** Somewhere within the level that their homepage shows. */
function experienceOfMember(id: string, index: number) {
  const { from, until } = levelOfMember(index)
  return Math.floor(from + (until - from) * chance('experience', id))
}

/** The user counts among the city that they ask about. Without experience one has no row. */
export function cityRanking(user: Account, districtCode: string) {
  const own = { name: user.nickName, avatar: user.avatar, energy: experienceOf(user.id) }
  const others = members.flatMap(({ id, name, avatar, cityCode }, index) =>
    inSameCity(cityCode, districtCode)
      ? { name, avatar, energy: experienceOfMember(id, index) }
      : [],
  )
  const ranked = [own, ...others].sort((a, b) => b.energy - a.energy)
  return {
    own: { ...own, sort: ranked.indexOf(own) + 1 },
    rows: ranked.map((row, index) => ({ ...row, sort: index + 1 })).filter(({ energy }) => energy),
  }
}
