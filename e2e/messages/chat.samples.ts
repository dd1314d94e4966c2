import { coaches } from '../../sandbox/world/booking/coaches.ts'
import { chatKind } from '../../src/host/im/message.ts'
import type { Samples } from '../samples.ts'

const [{ id, name, phone }] = coaches

export default {
  'subPackages/im/imContent': () => ({
    userId: id,
    name,
    phone,
    conversationType: chatKind.private,
  }),
  'subPackages/im/getSet': () => ({ targetId: id, conversationType: chatKind.private }),
} satisfies Samples
