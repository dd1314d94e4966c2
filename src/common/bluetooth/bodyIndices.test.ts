import { expect, it } from 'vitest'
import { calcbodygrade, calculateFat, clearWrongIndex } from './bodyIndices'

it.each([
  [21.75, 95],
  [18.5, 63.3125],
  [24, 79.8125],
  [25, 57],
  [17, 53.25],
  [28, 30],
  [0, 0],
])('grades a BMI of %d with %d', (bmi, grade) => expect(calcbodygrade(bmi)).toBe(grade))

const known = (...body: Parameters<typeof calculateFat>) =>
  Object.fromEntries(
    calculateFat(...body)
      .filter(({ fat_data }) => fat_data !== '未知')
      .map(({ fat_name, fat_data, fat_state }) => [fat_name, fat_data + fat_state]),
  )

it('estimates a man’s and a woman’s body from the resistance', () => {
  expect(known(180, 80, 30, 1, 540, 90, 100)).toMatchObject({
    BMI: '24.7偏高',
    腰臀比: '0.90偏高',
    去脂体重: '59.9',
    脂肪占比: '25.1偏高',
    水含量: '42.6',
    骨骼肌量: '30.9',
    基础代谢: '1664',
  })
  expect(known(160, 55, 30, 2, 640, 0, 0)).toMatchObject({
    BMI: '21.5正常',
    去脂体重: '40.2',
    脂肪占比: '26.9正常',
    水含量: '27.8',
    骨骼肌量: '19.0',
  })
})

it('makes nothing up for what isn’t known or can’t be', () => {
  expect(known(0, 80, 30, 1, 540, 0, 0)).toEqual({ 体重: '80.00' })
  expect(known(180, 80, 0, 1, 540, 0, 0)).not.toHaveProperty('骨骼肌量')
  expect(Object.keys(known(180, 80, 30, 0, 540, 0, 0))).toEqual(['体重', 'BMI', '肥胖度'])
  expect(Object.keys(known(180, 80, 30, 1, 20, 0, 0))).toEqual(['体重', 'BMI', '肥胖度'])
})

it('keeps three indices without a resistance', () => {
  const kept = clearWrongIndex(calculateFat(180, 80, 30, 1, 0, 0, 0))
  expect(kept.map(({ fat_name }) => fat_name)).toEqual(['体重', 'BMI', '腰臀比'])
})
