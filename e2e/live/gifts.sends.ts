import type { Locator } from '@playwright/test'
import { coinEntriesOf } from '../../sandbox/world/wallet/coins.ts'
import { giveGift } from '../../src/api/live.ts'
import { givePersonal } from '../../src/api/order.ts'
import type { Send } from '../sends.ts'

const gift = {
  before: [
    (view: Locator) => view.page().evaluate(() => (window.device.permissionAnswer = 'allow')),
    '继续',
    (view: Locator) => view.getByRole('button', { name: '礼物' }).click(),
  ],
  tap: '玫瑰',
  isRepeatable: true,
  kept: ({ id }: { id: string }) => coinEntriesOf(id).length,
}

export default {
  'a gift in a live room': {
    at: 'subPackages/live/living/living',
    endpoint: giveGift,
    ...gift,
  },
  'a gift in the classroom': {
    at: 'subPackages/order/classroom',
    endpoint: givePersonal,
    ...gift,
  },
} satisfies Record<string, Send>
