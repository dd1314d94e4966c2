import { expect, it } from 'vitest'
import { durationText } from './entries'
import { getWeek } from './stripDays'

it('has five pages across a new year, and today third on the last', () => {
  const pages = getWeek('2026-12-30')
  expect(pages.map((days) => days.length)).toEqual([7, 7, 7, 7, 7])
  expect(pages[0][0].date).toBe('2026-11-30')
  expect(pages[4].map(({ lable, value }) => lable + value).join(' ')).toBe(
    '周一28 周二29 周三今 周四31 周五01 周六02 周日03',
  )
})

it('marks each of its own days with records once', () => {
  const sportTime = ['2026-11-29', '2026-12-01', '2026-12-01', '2026-12-30']
  const marked = getWeek('2026-12-30', sportTime)
    .flat()
    .filter(({ show }) => show)
  expect(marked.map(({ value }) => value)).toEqual(['01', '今'])
})

it.each([
  [0.5, '00:30'],
  ['25.5', '25:30'],
  [59.999, '60:00'],
  [125.25, '125:15'],
])('%s minutes read %s', (minutes, text) => {
  expect(durationText(minutes)).toBe(text)
})
