import { outdoorRun } from '../../src/api/sports.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/sport/setMusic': () => ({ type: 1, moveType: outdoorRun.moveType }),
  'subPackages/sport/sportsHomepage': () => ({ type: 1 }),
} satisfies Samples
