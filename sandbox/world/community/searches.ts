import type { SearchKind } from '../../../src/api/community'
import { demoUser } from '../account/accounts'
import { seeded } from '../state'

const kept = 20

const keyOf = (userId: string, kind: SearchKind | string) => `${kind} ${userId}`

const searches = seeded(
  () =>
    new Map([
      [keyOf(demoUser.id, 9), ['跑', '小', '瑜伽']],
      [keyOf(demoUser.id, 1), ['林', '陈']],
      [keyOf(demoUser.id, 'food'), ['牛肉', '酸奶', '虾']],
    ]),
)

/** The latest first. */
export const searchesOf = (userId: string, kind: SearchKind | string) =>
  searches().get(keyOf(userId, kind)) ?? []

export function rememberSearch(userId: string, kind: SearchKind | 'food', word: string) {
  const others = searchesOf(userId, kind).filter((earlier) => earlier !== word)
  searches().set(keyOf(userId, kind), [word, ...others].slice(0, kept))
}

export const forgetSearches = (userId: string, kind: SearchKind | 'food') =>
  void searches().delete(keyOf(userId, kind))

/** Those whose name holds the word, in capitals or not. */
export const named = <Named extends { name: string }>(people: Named[], word: string) =>
  word ? people.filter(({ name }) => name.toLowerCase().includes(word.toLowerCase())) : []
