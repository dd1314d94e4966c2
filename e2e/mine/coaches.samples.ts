import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { coachCode } from '../../sandbox/control/mine/codes.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/mine/coach': () => ({ coachId: coachCode(coachNamed('沈若溪').id) }),
  'subPackages/mine/siderBar/trainList': () => ({ id: coachNamed('林知远').id }),
} satisfies Samples
