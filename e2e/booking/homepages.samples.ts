import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { members } from '../../sandbox/world/community/people.ts'
import { courseKind } from '../../src/api/booking'
import { over, type Samples } from '../samples.ts'

const { id, name, courses } = coachNamed('林知远')

export default {
  'subPackages/coachOrUser/detail': () => ({ id, tabsValue: 3 }),
  'subPackages/coachOrUser/evaluate': () => ({ id }),
  'subPackages/coachOrUser/getSet': () => ({ id, type: 1 }),
  'subPackages/coachOrUser/addName': () => ({ id, name }),
  'subPackages/coachOrUser/userInfo': () => ({ id: members[0].id }),
  'subPackages/course/courseDetail': () => ({
    id: courses[0].id,
    coachId: id,
    coachName: name,
    courseType: courseKind.door,
  }),
  'subPackages/coachOrUser/picture': () => over('subPackages/coachOrUser/detail'),
} satisfies Samples
