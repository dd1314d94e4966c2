import { searchByName, type FoundUser } from '@/api/community'
import type { Numeric, PageQuery } from '@/api/model'
import { coachSearchList } from '@/api/search'
import { getStored } from '@/host/storage'
import { settings } from '@/settings'

/** A user, or a coach with the metres to them. */
export type Found = Omit<FoundUser, 'appRole'> &
  Partial<Pick<FoundUser, 'appRole'>> & { distance?: Numeric }

export const findUsers = (name: string, page: PageQuery) =>
  searchByName({ params: { name, ...page } })

export function findCoaches(coachName: string, page: PageQuery) {
  const { latitude, longitude, cityCode } = settings.searchFallback
  return coachSearchList({
    params: {
      coachName,
      ...page,
      latitude: getStored('latitude') || latitude,
      longitude: getStored('longitude') || longitude,
      cityCode: getStored('cityCode') || cityCode,
    },
  })
}

/** A name, cut at every occurrence of the word. */
export const nameSegments = (name: string, word: string) =>
  (word ? name.split(word) : [name])
    .flatMap((text, index) => [
      { text: index ? word : '', highlight: true },
      { text, highlight: false },
    ])
    .filter(({ text }) => text)
