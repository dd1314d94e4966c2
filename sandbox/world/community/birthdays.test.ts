import { expect, test } from 'vitest'
import { starSignOf } from './birthdays'

test.each([
  ['1990-01-19', '摩羯座'],
  ['1990-01-20', '水瓶座'],
  ['1990-03-07', '双鱼座'],
  ['1990-12-21', '射手座'],
  ['1990-12-22', '摩羯座'],
])('born on %s: %s', (birthday, sign) => expect(starSignOf(birthday)).toBe(sign))
