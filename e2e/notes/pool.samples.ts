import { partnerIn } from '../../sandbox/world/notes/note.ts'
import { pairsOf } from '../../sandbox/world/notes/pairs.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/dd/imContent': (user) => {
    const pair = pairsOf(user.id).find(({ groupId }) => groupId)!
    const { id, groupId } = pair
    return { userId: partnerIn(pair, user.id), conversationType: 2, groupId, id }
  },
} satisfies Samples
