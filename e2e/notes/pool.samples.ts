import { partnerIn } from '../../sandbox/world/notes/note.ts'
import { groupOf, pairsOf } from '../../sandbox/world/notes/pairs.ts'
import { takeNote } from '../../sandbox/world/notes/pool.ts'
import { chatKind } from '../../src/host/im/message.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/dd/imContent': (user) => {
    const pair = pairsOf(user.id).find(({ groupId }) => groupId) ?? takeNote(user).pair!
    return {
      userId: partnerIn(pair, user.id),
      conversationType: chatKind.group,
      groupId: groupOf(pair),
      id: pair.id,
    }
  },
} satisfies Samples
