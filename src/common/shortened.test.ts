import { expect, it } from 'vitest'
import { shortened } from './shortened'

it.each([
  ['四个字符', 4, '四个字符'],
  ['一共五个字', 4, '一共五个...'],
  ['一二三四五六七八🔥十', 9, '一二三四五六七八🔥...'],
  ['跑🏃‍♀️👨‍👩‍👧步', 4, '跑🏃‍♀️👨‍👩‍👧步'],
  ['跑🏃‍♀️👨‍👩‍👧步', 3, '跑🏃‍♀️👨‍👩‍👧...'],
])('shortens %s to %i characters', (text, most, shown) => expect(shortened(text, most)).toBe(shown))
