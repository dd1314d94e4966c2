import { expect, it } from 'vitest'
import { folded, timeLabel } from './feedItem'

it.each([
  [9.6, '00:09'],
  [59.99, '00:59'],
  [60, '01:00'],
  [125, '02:05'],
])('labels %d s as %s', (seconds, label) => expect(timeLabel(seconds)).toBe(label))

it.each([
  ['跑'.repeat(48), undefined],
  ['跑'.repeat(49), `${'跑'.repeat(48)}...`],
  [`${'跑'.repeat(47)}🏃步`, `${'跑'.repeat(47)}🏃...`],
])('folds only a text of more than 48 characters (%#)', (text, shown) =>
  expect(folded(text)).toBe(shown),
)
