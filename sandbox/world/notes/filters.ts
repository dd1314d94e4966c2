import { areaList } from '@vant/area-data'
import type { DriftNoteFilter } from '../../../src/api/driftNotes'
import { refuse } from '../../answer'
import { personById } from '../community/people'
import { inSameCity } from '../shell/regions'
import { seeded } from '../state'
import { ageOf } from '../community/birthdays'
import type { Note } from './note'

const everyone = { ageMin: 18, ageMax: 50, sex: 0, cityCode: '' }

const filters = seeded(() => new Map<string, typeof everyone>())

export const filterOf = (userId: string) => filters().get(userId) ?? everyone

export function saveFilter(userId: string, { ageMin, ageMax, sex, cityCode }: DriftNoteFilter) {
  const isRange = everyone.ageMin <= ageMin && ageMin <= ageMax && ageMax <= everyone.ageMax
  if (!isRange || ![ageMin, ageMax].every(Number.isInteger)) refuse('年龄范围应在18到50岁之间')
  if (![0, 1, 2].includes(Number(sex))) refuse('目标性别无效')
  if (cityCode && !Object.hasOwn(areaList.city_list, cityCode)) refuse('目标区域无效')
  filters().set(userId, { ageMin, ageMax, sex: Number(sex), cityCode })
}

/** The whole range asks for no age, so that whoever hasn't told theirs is found too. */
export function reaches(note: Note, userId: string) {
  const { ageMin, ageMax, sex, cityCode } = filterOf(userId)
  const age = ageOf(note.userId) ?? 0
  const isAnyAge = ageMin === everyone.ageMin && ageMax === everyone.ageMax
  return (
    (isAnyAge || (ageMin <= age && age <= ageMax)) &&
    (!sex || personById(note.userId)?.sex === sex) &&
    (!cityCode || inSameCity(cityCode, note.cityCode))
  )
}
