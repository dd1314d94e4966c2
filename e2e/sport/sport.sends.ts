import { updateSportTarget } from '../../src/api/sport.ts'
import { over } from '../samples.ts'
import type { Send } from '../sends.ts'

export default {
  'a daily distance': {
    at: [
      'subPackages/sport/targetTab',
      over(['subPackages/sport/todayData', { type: 1 }], { query: { projectTypeParent: 1 } }),
    ],
    endpoint: updateSportTarget,
    before: [(view) => view.getByRole('radio', { name: /^5/ }).click()],
    tap: '确定',
    below: /每日目标：5/,
  },
} satisfies Record<string, Send>
