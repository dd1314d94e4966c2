import * as api from '../../../src/api/driftNotes'
import { seenBy, type Visibility } from '../../../src/api/model'
import { publishMood } from '../../world/notes/moods'
import { groupOf, pairsOf } from '../../world/notes/pairs'
import { owner, row } from '../row'

function pair() {
  const [first] = pairsOf(owner)
  first.unreadBy.add(owner)
  return { id: first.id, takeId: first.id, groupChat: groupOf(first), txtMsg: '你好' }
}

const secret = '只写给自己看'
const mood = (visibility: Visibility) => () => ({
  id: publishMood(owner, { content: secret, medium: [], visibility }).id,
  uid: owner,
})
const [hidden, open, forFans] = [mood(seenBy.author), mood(seenBy.everyone), mood(seenBy.followers)]

export const rows = [
  row(api.ddGroup, pair),
  row(api.ddlatestMsg, pair),
  row(api.ddRead, pair),
  row(api.ddDel, pair),

  row(api.oneInfo, hidden),
  row(api.oneInfo, forFans),
  // Looking is a visit, which the owner is told of.
  row(api.otherList, hidden, { secret, guarded: () => null }),
  row(api.likeNotes, hidden),
  row(api.topNotes, open),
  row(api.editNotes, open),
  row(api.delNotes, open),
]
