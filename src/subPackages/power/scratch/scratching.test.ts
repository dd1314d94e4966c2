import { expect, it } from 'vitest'
import { getFilledPercentage, getLinePoints, messageOf } from './scratching'

it.each([
  [0, [0]],
  [1.5, [1.5]],
  [7.5, [0, 2.5, 5, 7.5]],
])('a stroke of %f px rubs at %j', (x, along) => {
  expect(getLinePoints({ x: 0, y: 5 }, { x, y: 5 })).toEqual(along.map((x) => ({ x, y: 5 })))
})

it('counts the pixels that are more than half gone', () => {
  const pixels = Uint8ClampedArray.from([127, 128, 255].flatMap((alpha) => [0, 0, 0, alpha]))
  expect(getFilledPercentage(pixels)).toBe(33.33)
})

it.each([
  [1, '2', '恭喜获得8元现金红包'],
  [1, 4, '恭喜获得8能量'],
  [1, 3, '恭喜您中奖了！'],
  [1, undefined, '恭喜您中奖了！'],
  [0, 4, '很遗憾～未中奖'],
  [undefined, 4, ''],
] as const)('isWin %s with an award of kind %j says "%s"', (isWin, configAwardType, message) => {
  const award = { configAwardValue: 8, configAwardName: '', configAwardPicUrl: '' }
  const awardData = configAwardType ? [{ ...award, configAwardType }] : []
  expect(messageOf({ isParticipated: 1, isWin, awardData })).toBe(message)
})
