import { refuse } from '../../answer'
import { button } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { personWith } from '../../world/community/people'
import { follows, toggleFollow } from '../../world/notes/connections'
import { isStranger } from '../../world/notes/drifters'
import { moodsOf, toggleLike } from '../../world/notes/moods'
import { partnerIn } from '../../world/notes/note'
import { pairsOf } from '../../world/notes/pairs'
import { visitHome } from '../../world/notes/visits'

/** What the strangers whom a user has met do on the user's home. Each answers the stranger's name. */

function strangersOf(userId: string) {
  const met = pairsOf(userId).map((pair) => partnerIn(pair, userId))
  return met.some(isStranger) ? met.filter(isStranger) : refuse('请先捡一条动动')
}

function comeBy(userId: string, strangerId: string) {
  visitHome(userId, strangerId)
  return personWith(strangerId).name
}

export function strangerVisits(phone?: string) {
  const { id } = userWith(phone)
  return comeBy(id, strangersOf(id)[0])
}

export function strangerFollows(phone?: string) {
  const { id } = userWith(phone)
  const stranger = strangersOf(id).find((one) => !follows(one, id)) ?? refuse('大家都已经关注你了')
  toggleFollow(stranger, id)
  return comeBy(id, stranger)
}

/** The uppermost mood note that one of them sees and doesn't like yet. */
export function strangerLikes(phone?: string) {
  const { id } = userWith(phone)
  for (const stranger of strangersOf(id)) {
    const mood = moodsOf(id, stranger).find(({ likes }) => !likes.has(stranger))
    if (!mood) continue
    toggleLike(stranger, mood.id)
    return comeBy(id, stranger)
  }
  return refuse('请先发布一条别人可见的动态')
}

export const controls = [
  button('陌生人来看我的主页', ({ user }) => `${strangerVisits(user.phone)}来过了`),
  button('陌生人关注我', ({ user }) => `${strangerFollows(user.phone)}关注了你`),
  button('陌生人喜欢我的动态', ({ user }) => `${strangerLikes(user.phone)}喜欢了你的动态`),
]
