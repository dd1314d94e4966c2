// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import type { CourseGroup, CourseItem } from '@/api/trainingCourse'
import { expand, getName } from './script'
import { createTraining } from './training'

vi.useFakeTimers()

const item = (name: string, actionCount: number, countUnit: CourseItem['countUnit']) => ({
  ...{ name, actionCount, countUnit },
  ...{ actionId: name, imgs: '', selfBuild: false },
})
const plank = item('平板', 2, '计时')
const squat = item('深蹲', 2, '计数')
const once = (...items: CourseItem[]) => [{ loopCount: 1, items }]
const twiceWithRest = [{ loopCount: 2, restDuration: 15, items: [plank] }]

type Taps = Record<
  number,
  'previous' | 'nextActions' | 'pause' | 'play' | 'cancelRest' | 'end' | 'stop'
>

/** All that is heard, each with its second. Every text takes one second to say. */
function heard(groups: CourseGroup[], taps: Taps) {
  const begun = Date.now()
  const log: string[] = []
  const note = (what: string) => void log.push(`${(Date.now() - begun) / 1000}:${what}`)
  let saying: ReturnType<typeof setTimeout> | undefined
  const training = createTraining({
    speech: {
      speak(text, onFinished) {
        note(text)
        if (onFinished) saying = setTimeout(onFinished, 1000)
      },
      stop: () => clearTimeout(saying),
    },
    tick: { play: () => note('嗒'), stop: () => undefined },
    onEnd: () => note(`end(${training.timeAll}s)`),
  })
  training.start(expand(groups))
  for (const [second, tap] of Object.entries(taps)) setTimeout(training[tap], Number(second) * 1000)
  vi.advanceTimersByTime(200_000)
  expect(vi.getTimerCount()).toBe(0)
  return log.join(' ')
}

const countdown = (from: number) => `${from}:三 ${from + 1}:二 ${from + 2}:一 ${from + 3}:开始`
const firstPlank = `1:第一个动作平板二秒 ${countdown(2)} 7:嗒 8:嗒`

test.each<[string, CourseGroup[], Taps, string]>([
  ['a timed action ticks every second', once(plank), {}, `${firstPlank} 10:end(10s)`],
  [
    'a counted action is counted from one, every two seconds',
    once(plank, squat),
    {},
    `${firstPlank} 10:最后一个动作深蹲二次 ${countdown(11)} 17:一 19:二 23:end(23s)`,
  ],
  [
    'a rest follows every loop, also the last, and is no training time',
    twiceWithRest,
    {},
    `${firstPlank} 26:最后一个动作平板二秒 ${countdown(27)} 32:嗒 33:嗒 51:end(21s)`,
  ],
  [
    'a skipped rest ends a second later',
    twiceWithRest,
    { 15.5: 'cancelRest', 17.2: 'end' },
    `${firstPlank} 16.5:最后一个动作平板二秒 17.2:end(12s)`,
  ],
  [
    'next leaves out the rest and the pending step, and ends at the last action',
    twiceWithRest,
    { 9.5: 'nextActions', 10.2: 'nextActions' },
    `${firstPlank} 9.5:最后一个动作平板二秒 10.2:end(10s)`,
  ],
  [
    'previous does nothing at first, and later starts the action before anew',
    once(squat, plank),
    { 1.5: 'previous', 8.5: 'nextActions', 10: 'previous', 17.5: 'stop' },
    `1:第一个动作深蹲二次 ${countdown(2)} 8:一 8.5:最后一个动作平板二秒 9.5:三 ` +
      `10:第一个动作深蹲二次 ${countdown(11)} 17:一`,
  ],
  [
    'next before the first prompt replaces it',
    once(plank, squat, plank),
    { 0.5: 'nextActions', 1.2: 'stop' },
    '0.5:下一个动作深蹲二次',
  ],
  [
    'a pause holds the count and the total time',
    once(plank),
    { 7.5: 'pause', 17.5: 'play' },
    `1:第一个动作平板二秒 ${countdown(2)} 7:嗒 18:嗒 20:end(10s)`,
  ],
  [
    'a pause lets the countdown go on',
    once(plank),
    { 1.5: 'pause', 30.5: 'end' },
    `1:第一个动作平板二秒 ${countdown(2)} 30.5:end(1s)`,
  ],
  ['leaving during a rest is the last word', twiceWithRest, { 12: 'stop' }, firstPlank],
])('%s', (_, groups, taps, expected) => {
  expect(heard(groups, taps)).toBe(expected)
})

test('a group is repeated whole, with its rest after the last action', () => {
  const steps = expand([{ loopCount: 2, restDuration: 15, items: [plank, squat] }, ...once(squat)])
  expect(steps.map(({ name, setRest = '' }) => name + setRest).join(' ')).toBe(
    '平板 深蹲15 平板 深蹲15 深蹲',
  )
})

test.each([
  [30, '三十秒'],
  [999, '九百九十九秒'],
  [1200, '1200秒'],
])('%i seconds are announced as %s', (seconds, target) => {
  expect(getName([item('平板', seconds, '计时')], 0)).toBe(`第一个动作平板${target}`)
})
