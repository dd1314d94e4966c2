import { expect, it } from 'vitest'
import { cutActions } from './shareData'

const longest = '蹲'.repeat(36)

it.each([
  [longest, longest],
  [`${longest}起`, `${longest}...`],
  [null, ''],
])('actions are cut after 36 characters (%#)', (actions, shown) => {
  expect(cutActions(actions)).toBe(shown)
})
