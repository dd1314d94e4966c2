import { expect, test } from 'vitest'
import { paceText } from '@/features/sport/formats'
import { paceBars } from './paceBars'

test.each([
  ['5′00″', '5′00″', 100],
  ['5′00″', '4′30″', 90],
  ['5′00″', '5′30″', 110],
  ['3′20″', '3′21″', 101],
  [paceText(359.6), '12′00″', 200],
  ['0′00″', '5′00″', 100],
  [undefined, '5′00″', 100],
  ['5′00″', '--', 100],
])('at an average of %s, the bar of %s is %i percent long', (sportSpeed, time, percent) => {
  const row = { currentDistance: 1, time, timeType: 0, diff: '', timePercent: 1, type: 0 } as const
  expect(paceBars({ sportSpeed, timeList: [row] })).toMatchObject([{ percent }])
})
