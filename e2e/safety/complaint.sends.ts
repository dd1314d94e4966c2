import { complaintsOf } from '../../sandbox/world/safety/complaints.ts'
import { informSave } from '../../src/api/community.ts'
import type { Send } from '../sends.ts'

export default {
  'a complaint': {
    at: 'subPackages/securityCenter/report',
    endpoint: informSave,
    before: ['服务态度差'],
    tap: '提交',
    kept: ({ id }) => complaintsOf(id).length,
  },
} satisfies Record<string, Send>
