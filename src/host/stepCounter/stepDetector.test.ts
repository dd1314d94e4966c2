import { expect, test } from 'vitest'
import { stepDetector } from './stepDetector'

/** A minute of readings, 60 a second, with a sensor's trembling. */
function stepsInAMinute(swing: (second: number) => number) {
  const stepsIn = stepDetector()
  let steps = 0
  for (let reading = 0; reading < 3600; reading++) {
    const second = reading / 60
    steps += stepsIn(9.81 + swing(second) + Math.sin(reading * 2.4) * 0.5, second * 1000)
  }
  return steps
}

const gait = (cadence: number, force: number) => (second: number) => {
  const turn = (second * cadence * 2 * Math.PI) / 60
  // The heel's impact echoes within each step.
  return force * (Math.sin(turn) + 0.4 * Math.sin(3 * turn))
}

test.each([
  ['a stroll', gait(90, 2), 90],
  ['a run', gait(180, 8), 180],
  ['a phone that is held', () => 0, 0],
  ['a phone that is picked up now and then', (second: number) => (second % 5 < 0.2 ? 6 : 0), 0],
])('%s', (_, swing, steps) => {
  expect(Math.abs(stepsInAMinute(swing) - steps)).toBeLessThanOrEqual(steps / 50)
})
