import { withdrawalsOf } from '../../sandbox/world/wallet/withdrawals.ts'
import { withdraw } from '../../src/api/wallet.ts'
import type { Send } from '../sends.ts'

export default {
  'a withdrawal': {
    at: 'subPackages/mine/wallet/psw',
    endpoint: withdraw,
    before: [(view) => view.getByLabel('密码').fill('246810')],
    tap: '确认',
    kept: ({ id }) => withdrawalsOf(id).length,
    shows: '审核中',
  },
} satisfies Record<string, Send>
