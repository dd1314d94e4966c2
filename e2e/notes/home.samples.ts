import { partnerIn } from '../../sandbox/world/notes/note.ts'
import { groupOf, pairsOf } from '../../sandbox/world/notes/pairs.ts'
import { chatKind } from '../../src/host/im/message.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/dd/myHome': (user) => {
    const pair = pairsOf(user.id).at(1)
    if (!pair) return {}
    const userId = partnerIn(pair, user.id)
    return { userId, conversationType: chatKind.group, groupId: groupOf(pair), id: pair.id }
  },
  'subPackages/dd/fans': () => ({ type: 1 }),
} satisfies Samples
