import { expect, it } from 'vitest'
import { useGoal } from './useGoal'

it.each([
  // kind, typed, refusal, shown, chip
  [0, '', '距离不可为0', '', ''],
  [0, '000', '距离不可为0', '000', ''],
  [0, '007', undefined, '7', ''],
  [0, '030', undefined, '30', 30],
  [0, '999', undefined, '999', ''],
  [1, '', '时长不可为0', '10', ''],
  [1, '0', '时长不可为0', '10', ''],
  [1, '045', undefined, '45', ''],
  [1, '90', undefined, '90', 90],
  [1, '599', undefined, '599', ''],
  [1, '600', '分钟数不能超过600', '10', ''],
] as const)('a goal of kind %i typed as "%s"', (kind, typed, refusal, shown, chip) => {
  const goal = useGoal()
  goal.switchTo(kind)
  goal.take(10)
  goal.typed.value = typed
  expect([goal.saveTyped(), goal.shown.value, goal.currentTab.value]).toEqual([
    refusal,
    shown,
    chip,
  ])
})

it('starts anew on each tab', () => {
  const goal = useGoal()
  goal.take(20)
  goal.switchTo(1)
  expect([goal.shown.value, goal.typed.value, goal.currentTab.value]).toEqual(['10', '0', ''])
  goal.switchTo(0)
  expect(goal.shown.value).toBe('1')
})
