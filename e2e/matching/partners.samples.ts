import { seekers } from '../../sandbox/world/community/people.ts'
import { pairsOf } from '../../sandbox/world/matching/pairs.ts'
import { spaceOf } from '../../sandbox/world/matching/views.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/match/setInfo': () => ({ type: 'edit' }),
  'subPackages/match/personHome': () => ({ id: seekers[0].id, type: 1 }),
  'subPackages/match/reportSq': () => ({ id: seekers[0].id, type: 8 }),
  'subPackages/match/match': (user) => {
    const { id, otherUserAvatar, otherUserName } = spaceOf(pairsOf(user.id)[0], user.id)
    return { id, avatar: otherUserAvatar, name: otherUserName }
  },
  'subPackages/match/space': (user) => ({ id: pairsOf(user.id)[0].id }),
  'subPackages/match/addTarget': (user) => ({ id: pairsOf(user.id)[0].id }),
} satisfies Samples
