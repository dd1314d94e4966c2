import { coaches } from '../../sandbox/world/booking/coaches.ts'
import type { Samples } from '../samples.ts'

const [{ id, name, phone }] = coaches

export default {
  'subPackages/im/imContent': () => ({ userId: id, name, phone, conversationType: 1 }),
  'subPackages/im/getSet': () => ({ targetId: id, conversationType: 1 }),
} satisfies Samples
