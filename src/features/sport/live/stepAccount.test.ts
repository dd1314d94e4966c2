import { expect, it } from 'vitest'
import { StepAccount } from './stepAccount'

it.each([
  ['the first reading is only the baseline', [4000], 0, 0],
  ['differences add up', [4000, 4012, 4022], 22, 10],
  ['a counter that restarts at 0 takes nothing away', [4000, 4012, 0], 12, 0],
  ['the first count after a 0 is the new baseline', [4000, 4012, 0, 4020, 4031], 23, 11],
  ['a fall at midnight is no negative step', [9000, 9012, 5], 12, 0],
  ['counting goes on from the fallen count', [9000, 9012, 5, 16], 23, 11],
])('%s', (_, counts, sumStep, step) => {
  const account = new StepAccount()
  for (const count of counts) account.take(count)
  expect(account).toMatchObject({ numberOfStepsIos: sumStep, dataDifference: step })
})
