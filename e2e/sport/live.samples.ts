import { leavePaused } from '../../sandbox/control/sport/openWorkout.ts'
import { treadmill } from '../../src/api/sports.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/sport/RealTime': (user) => leavePaused({}, user.id) && { run: 'Resume' },
  'subPackages/sport/RealTreadmill': (user) =>
    leavePaused({ projectType: treadmill.projectType }, user.id) && { run: 'Resume' },
} satisfies Samples
