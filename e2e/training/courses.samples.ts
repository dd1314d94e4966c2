import { seededCourse } from '../../sandbox/world/training/courseSeeds.ts'
import type { Samples } from '../samples.ts'

const { id } = seededCourse('全身燃脂入门')
const own = seededCourse('我的下班训练')

export default {
  'subPackages/train/courseDetail': () => ({ id }),
  'subPackages/train/courseVideo': () => ({ id }),
  'subPackages/train/courseEnd': () => ({ id, timeAll: 412, count: 10 }),
  'subPackages/train/joinSchedule': () => ({ id }),
  'subPackages/train/follow': () => ({ id: own.id }),
  'subPackages/train/add': () => ({ type: 'edit', id: own.id }),
  'subPackages/train/addCourse': () => ({ type: 'plan' }),
} satisfies Samples
