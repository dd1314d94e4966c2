import { demoUser } from '../../account/accounts'
import { now } from '../../state'
import { residents, seededPeople } from '../people'

export const hour = 3_600_000
export const hoursAgo = (hours: number) => now() - hours * hour

/** What the demo user received before is read. */
export const isOld = (at: number) => at < hoursAgo(24)

/** "我" is the demo user. */
export function idOf(name: string) {
  const id = name === '我' ? demoUser.id : seededPeople.find((person) => person.name === name)?.id
  if (!id) throw new Error(`Nobody is called ${name}`)
  return id
}

/** Ids that are the same in every world, so that a link to a seeded thing stays good. */
export function idsFrom(first: bigint) {
  let next = first
  return () => String(next++)
}

/** Some people, others for every `turn`. */
export const crowd = (count: number, turn: number) =>
  residents
    .map((_, place) => residents[(turn * 7 + place) % residents.length].id)
    .slice(0, Math.max(count, 0))

export const linesOf = (text: string) => text.split('\n').filter(Boolean)

export const pictureAt = (seed: string) => `/files/world/posts/${seed}.jpg`
