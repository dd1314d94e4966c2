import * as api from '../../../src/api/pairLink'
import { uploads } from '../../storage'
import { members } from '../../world/community/people'
import { addTarget, makePair, partnersIdOf } from '../../world/matching/pairs'
import { workoutsOf } from '../../world/sport/workouts'
import { owner, row } from '../row'

function pair() {
  const made = makePair(owner, members[0].id)
  addTarget(made, { sportType: 0, sportValue: 5, targetType: 1 })
  return { id: made.id, linkId: made.id, pairLinkId: made.id, targetId: made.targets[0].id }
}

export const rows = [
  row(api.spacePair, pair),
  row(api.bgUpd, () => {
    uploads().set('lake.png', { body: new Uint8Array(), type: 'image/png' })
    return { ...pair(), background: '/storage/lake.png' }
  }),
  row(api.pairlinkDel, pair),
  row(api.targetList, pair),
  row(api.sportTarget, () => ({ ...pair(), sportValue: 3 })),
  row(api.updSportTarget, () => ({ id: pair().targetId, sportValue: 3 })),
  row(api.delSportTarget, () => ({ id: pair().targetId })),
  row(api.sportList, () => (asker) => ({ userIds: `${asker},${owner}` })),
  row(api.sportLike, () => ({ id: partnersIdOf(workoutsOf(owner)[0].id) })),
]
