import { workoutsOf } from '../../sandbox/world/sport/workouts.ts'
import type { Samples } from '../samples.ts'

const runOf = (userId: string) => workoutsOf(userId).find(({ projectType }) => projectType === 0)!

export default {
  'subPackages/sport/endInfo': (user) => ({ id: runOf(user.id).id, type: 1 }),
  'subPackages/sport/animation': (user) => ({ id: runOf(user.id).id }),
  'subPackages/sport/Dynamic': () => ({ type: 1 }),
} satisfies Samples
