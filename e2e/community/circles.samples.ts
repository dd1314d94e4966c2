import type { Account } from '../../sandbox/world/account/accounts.ts'
import { found } from '../../sandbox/world/community/circleLife.ts'
import { allCircles, circlesOf } from '../../sandbox/world/community/circles.ts'
import { over, type Samples } from '../samples.ts'

const ownedBy = ({ id }: Account) =>
  circlesOf(id).find(({ ownerId }) => ownerId === id) ??
  found(id, { ...allCircles()[0], subject: '下班夜跑小队' })

export default {
  'subPackages/community/partnerMes': (user) => ({ id: ownedBy(user).id }),
  'subPackages/community/partnerMement': (user) =>
    over('subPackages/community/partnerMes', { query: { id: ownedBy(user).id } }),
  'subPackages/community/groupMembers': (user) => ({ type: 1, id: ownedBy(user).id }),
  'subPackages/community/addActivity': (user) => ({ daziId: ownedBy(user).id }),
} satisfies Samples
