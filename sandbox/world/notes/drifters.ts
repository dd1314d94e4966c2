import { members, personById } from '../community/people'
import { seeded } from '../state'

/** What drift notes know of a person besides name and portrait. The strangers are the members. */

const placeOf = (id: string) => members.findIndex((member) => member.id === id)

export const isStranger = (id: string) => placeOf(id) >= 0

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
