import { expect, it } from 'vitest'
import { countLineStr } from './countLineStr'

it.each([
  ['', 0],
  ['abc', 2],
  ['你好', 2],
  ['2024', 3],
  ['—', 2],
  [' ,[]|>é', 0],
  ['WW@', 4],
  // 147 exactly: summed as fractions it may come out a hair above.
  ['0'.repeat(250), 147],
  ['😀', 2],
  ['😀😀😀', 5],
  // The skin tone belongs to the arm, and still counts its own two units.
  ['💪🏽', 4],
  ['❤️', 2],
  ['👨‍👩‍👧', 7],
  ['𠮷', 2],
])('takes "%s" for %i characters wide', (text, width) => expect(countLineStr(text)).toBe(width))
