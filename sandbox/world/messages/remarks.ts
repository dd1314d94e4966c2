import { refuse } from '../../answer'
import { demoUser } from '../account/accounts'
import { coaches } from '../booking/coaches'
import { seeded } from '../state'

const keyOf = (giverId: string, namedId: string) => JSON.stringify([giverId, namedId])

/** The names that people gave each other. */
const remarks = seeded(() => new Map([[keyOf(coaches[0].id, demoUser.id), '小满（周四晚）']]))

/** Empty when they chose none, and for whatever is no person. */
export const remarkOf = (giverId: string, namedId: string) =>
  remarks().get(keyOf(giverId, namedId)) ?? ''

/** An empty name removes it. */
export function setRemark(giverId: string, namedId: string, name: string) {
  if ([...new Intl.Segmenter().segment(name)].length > 10) refuse('备注最多10个字符')
  remarks().set(keyOf(giverId, namedId), name.trim())
}
