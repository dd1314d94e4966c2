import { expect, test } from 'vitest'
import { specLine } from './texts'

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
