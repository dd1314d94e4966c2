import { giveProfile } from '../../sandbox/control/matching/partners.ts'
import { seekers } from '../../sandbox/world/community/people.ts'
import { makePair, pairsOf } from '../../sandbox/world/matching/pairs.ts'
import { spaceOf } from '../../sandbox/world/matching/views.ts'
import { over, type Samples } from '../samples.ts'

const pairOf = (userId: string) => pairsOf(userId)[0] ?? makePair(userId, seekers[1].id)

export default {
  'subPackages/match/setInfo': (user) => {
    giveProfile(user.phone)
    return { type: 'edit' }
  },
  'subPackages/match/setPreference': () => over('subPackages/match/setInfo'),
  'subPackages/match/personHome': () => ({ id: seekers[0].id, type: 1 }),
  'subPackages/match/reportSq': () => ({ id: seekers[0].id, type: 8 }),
  'subPackages/match/match': (user) => {
    const { id, otherUserAvatar, otherUserName } = spaceOf(pairOf(user.id), user.id)
    return { id, avatar: otherUserAvatar, name: otherUserName }
  },
  'subPackages/match/space': (user) => ({ id: pairOf(user.id).id }),
  'subPackages/match/addTarget': (user) => ({ id: pairOf(user.id).id }),
} satisfies Samples
