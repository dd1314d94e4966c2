import { expect, test } from 'vitest'
import { shortName, specLine } from './texts'

test.each([
  ['一二三四五六七八九', '一二三四五六七八九'],
  ['一二三四五六七八九十', '一二三四五六七八九...'],
  ['一二三四五六七八🔥十', '一二三四五六七八🔥...'],
])('%s is cut after nine characters, and never inside one', (name, shown) => {
  expect(shortName(name, 9)).toBe(shown)
})

test.each([
  [
    '[{"ruleName":"颜色","ruleValue":"红"},{"ruleName":"尺码","ruleValue":"M"}]',
    '颜色：红，尺码：M',
  ],
  ['[]', ''],
  ['[{"ruleName":', ''],
  ['[null]', ''],
  [undefined, ''],
])('the specs %s read "%s"', (text, line) => {
  expect(specLine(text)).toBe(line)
})
