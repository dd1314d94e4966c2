import { expect, it } from 'vitest'
import { dateLabel, folded, profileLine, timeLabel, visitText, voiceLength } from './labels'

it('reads the day and the minute of a time', () => {
  const time = '2024-05-01 09:05:30'
  expect([dateLabel(time), timeLabel(time)]).toEqual(['05月01日', '09:05'])
})

it.each([
  [2, 3, '查看了你2次动态，3次消息'],
  [0, 3, '查看了你3次消息'],
  [2, 0, '查看了你2次动态'],
  [0, 0, '查看了你'],
])('words %i and %i looks', (count1, count2, text) =>
  expect(visitText({ count1, count2 })).toBe(text),
)

it.each([
  [{ age: 24, starSign: '白羊座', city: '上海市' }, '24/白羊座/上海市'],
  [{ age: 24, starSign: '', city: '上海市' }, '24/上海市'],
  [{ age: null, starSign: '', city: '' }, ''],
])('leaves out of the profile line what is unknown', (info, line) =>
  expect(profileLine(info)).toBe(line),
)

it('rounds a voice down to seconds', () =>
  expect([5999, 60_000].map((ms) => voiceLength(ms))).toEqual(['00:05', '00:60']))

it('folds from the 89th character on, and cuts no emoji in half', () => {
  expect(folded('跑'.repeat(88))).toBeUndefined()
  expect(folded(`${'跑'.repeat(87)}💪了`)).toBe(`${'跑'.repeat(87)}💪...`)
})
