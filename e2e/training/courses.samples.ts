import { courseDetail, courses, createCourse } from '../../sandbox/world/training/courses.ts'
import { seededCourse } from '../../sandbox/world/training/courseSeeds.ts'
import { over, type Samples } from '../samples.ts'

const { id } = seededCourse('全身燃脂入门')

function ownCourse(userId: string) {
  const own = () => courses().find(({ ownerId }) => ownerId === userId)
  if (!own())
    createCourse(userId, { ...courseDetail(seededCourse('我的下班训练')), coverUrl: '', status: 0 })
  return own()!
}

export default {
  'subPackages/train/courseDetail': () => ({ id }),
  'subPackages/train/courseVideo': () => ({ id }),
  'subPackages/train/courseEnd': () => ({ id, timeAll: 412, count: 10, groups: 3 }),
  'subPackages/train/joinSchedule': () => ({ id }),
  'subPackages/train/follow': (user) => ({ id: ownCourse(user.id).id }),
  'subPackages/train/add': (user) => ({ type: 'edit', id: ownCourse(user.id).id }),
  'subPackages/train/addCourse': () =>
    over('subPackages/train/planCourse', { query: { type: 'plan' } }),
} satisfies Samples
