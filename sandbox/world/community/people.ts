import { role, male, type Role, type Sex } from '../../../src/api/model'
import { refuse } from '../../answer'
import { accountById, allAccounts, type Account } from '../account/accounts'
import { coaches, type Coach } from '../booking/coaches'
import { cityCode } from '../shell/regions'
import { memberEntries, seekerEntries } from './seeds/members'

/** Anybody whom a user can meet: who has an account, a coach, or one of the seeded members. */
export interface Person {
  id: string
  name: string
  avatar: string
  appRole: Role
  sex: Sex | null
  /** Of the district. Empty where it isn't known. */
  cityCode: string
  motto: string
  /** A coach's: the city whose prices they ask, and the number that their students may call. */
  priceCityCode?: string
  coachPhone?: string
}

const numbered = (entries: typeof memberEntries, first: bigint) =>
  entries.map((entry, index): Person => {
    const id = String(first + BigInt(index))
    const avatar = `/files/world/people/${entry.sex === male ? 'male' : 'female'}/${id}.png`
    return { ...entry, id, avatar, appRole: role.user }
  })

/** They fill the community, and never sign in. */
export const members = numbered(memberEntries, 1_719_540_581_651_900_001n)

/** They fill the partner deck beside the members. */
export const seekers = numbered(seekerEntries, 1_719_540_581_651_910_001n)

const ofCoach = ({ id, name, avatar, sex, district, motto, phone }: Coach): Person => ({
  id,
  name,
  avatar,
  appRole: role.coach,
  sex,
  cityCode: district.code,
  motto,
  priceCityCode: cityCode(district.code),
  coachPhone: phone,
})

const ofAccount = ({ id, nickName, avatar, appRole, sex, remarks }: Account): Person => ({
  id,
  name: nickName,
  avatar,
  appRole,
  sex: sex ?? null,
  cityCode: '',
  motto: remarks,
})

/** Who is there without an account. */
export const residents = [...members, ...coaches.map(ofCoach)]
export const seededPeople = [...residents, ...seekers]
const residentsById = new Map(seededPeople.map((person) => [person.id, person]))

/** Undefined for a stranger's id, and once an account is deleted. */
export function personById(id: string): Person | undefined {
  const account = accountById(id)
  return account ? ofAccount(account) : residentsById.get(id)
}

/** For an id that a call names. */
export const personWith = (id: string) => personById(id) ?? refuse('该用户不存在')

export const exists = (id: string) => residentsById.has(id) || Boolean(accountById(id))

export const everybody = () => [...allAccounts().map(ofAccount), ...seededPeople]

/** For seeds and hands. */
export function personNamed(name: string) {
  const person = everybody().find((known) => known.name === name)
  if (!person) throw new Error(`Nobody is called ${name}`)
  return person
}
