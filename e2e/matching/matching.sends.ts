import { pairsOf } from '../../sandbox/world/matching/pairs.ts'
import { sportTarget } from '../../src/api/pairLink.ts'
import type { Send } from '../sends.ts'

export default {
  "partners' new target": {
    at: 'subPackages/match/addTarget',
    endpoint: sportTarget,
    tap: '确认',
    kept: ({ id }) => pairsOf(id).flatMap(({ targets }) => targets).length,
    shows: '设置成功',
  },
} satisfies Record<string, Send>
