import { addWorkout } from '../../sandbox/control/sport/records.ts'
import type { Account } from '../../sandbox/world/account/accounts.ts'
import { workoutsOf } from '../../sandbox/world/sport/workouts.ts'
import { outdoorRun } from '../../src/api/sports.ts'
import { from, type Samples } from '../samples.ts'

const runOf = (user: Account) =>
  workoutsOf(user.id).find(({ projectType }) => projectType === outdoorRun.projectType) ??
  addWorkout({}, user.phone)

export default {
  'subPackages/sport/endInfo': (user) => ({ id: runOf(user).id, type: 1 }),
  'subPackages/sport/animation': (user) => ({ id: runOf(user).id }),
  'subPackages/sport/Dynamic': () => from('subPackages/sport/endInfo', '分享我的', '社区'),
} satisfies Samples
