import { afterEach, expect, test, vi } from 'vitest'
import { cardFigures, plainFigures } from './statistics'

afterEach(() => vi.useRealTimers())

/** From Monday, 5 January on. */
const week = (...days: [sportDistance: string, lessonCount: string][]) => ({
  weekStatistics: days.map(([sportDistance, lessonCount], place) => ({
    sportDate: `2026-01-${String(5 + place).padStart(2, '0')}`,
    sportDistance,
    lessonCount,
  })),
})

test('the week adds figures that come as text, and names today', () => {
  vi.setSystemTime(new Date('2026-01-07T00:01+08:00'))
  const reply = week(['0.1', '2'], ['0.0', '0'], ['0.2', '1'], ['3', '0'])

  const run = cardFigures(1, reply)
  expect(run.days.map(({ label }) => label)).toEqual(['一', '二', '今', '四'])
  expect(run.days.map(({ done }) => done > 0)).toEqual([true, false, true, true])
  expect(run.week).toBe('3.30')
  expect(plainFigures(1, reply).week).toBe(3.3)

  const lessons = cardFigures(4, reply)
  expect(lessons.days.map(({ done }) => done > 0)).toEqual([true, false, true, false])
  expect(lessons.week).toBe(3)
})

test.each([
  [undefined, undefined, true, 0],
  [0, 3, false, 0],
  ['0', '3', false, 0],
  ['3', '1', true, 33],
  [3, 2, true, 67],
  [3, 7.5, true, 100],
])(
  'a target of %j with %j km done',
  (targetSportDistance, todaySportDistance, hasTarget, percent) => {
    expect(cardFigures(1, { targetSportDistance, todaySportDistance })).toMatchObject({
      hasTarget,
      percent,
    })
  },
)

test('only the card shortens a large consumption', () => {
  expect(cardFigures(3, { sportConsume: '99999' }).totalConsume).toBe('9.9w')
  expect(plainFigures(3, { sportConsume: '99999' }).totalConsume).toBe('99999')
})
