import { ownedCircle } from '../../sandbox/control/community/circles.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/community/partnerMes': () => ({ id: ownedCircle().id }),
  'subPackages/community/partnerMement': () => ({ id: ownedCircle().id }),
  'subPackages/community/groupMembers': () => ({ type: 1, id: ownedCircle().id }),
  'subPackages/community/addActivity': () => ({ daziId: ownedCircle().id }),
} satisfies Samples
