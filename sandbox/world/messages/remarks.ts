import { demoUser } from '../account/accounts'
import { coaches } from '../booking/coaches'
import { seeded } from '../state'

const keyOf = (giverId: string, namedId: string) => JSON.stringify([giverId, namedId])

/** The names that people gave each other. */
const remarks = seeded(() => new Map([[keyOf(coaches[0].id, demoUser.id), '小满（周四晚）']]))

/** Empty when they chose none, and for whatever is no person. */
export const remarkOf = (giverId: string, namedId: string) =>
  remarks().get(keyOf(giverId, namedId)) ?? ''
