import { takeLessonToday } from '../../sandbox/control/posters/day.ts'
import { lessonsOf } from '../../sandbox/world/sport/days.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/share/index1': (user) => ({
    id: (lessonsOf(user.id)[0] ?? takeLessonToday(user.phone)).number,
    type: 5,
  }),
} satisfies Samples
