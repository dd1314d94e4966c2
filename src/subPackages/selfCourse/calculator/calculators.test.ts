import { expect, test } from 'vitest'
import { setClient } from '@/api/endpoint'
import { emptyBodyForm, type BodyField } from '@/features/health/bodyChoices'
import { calculate, calculators, fields, missingIn } from './calculators'

const typed = {
  age: '28',
  height: '168.5',
  weight: '55',
  waist: '70',
  hip: '92',
  neck: '32',
  activityLevel: '3',
  liftWeight: '40',
  reps: '8',
  rhr: '0',
}

const fieldAskedBy = (prompt: string) =>
  (Object.keys(fields) as BodyField[]).find((field) => fields[field].prompt === prompt)!

// Every call is answered with its own address.
setClient(
  async ({ path, params }) => `${path}?${new URLSearchParams(params as Record<string, string>)}`,
)

// prettier-ignore
test.each([
  [1, '男', '请输入身高 请输入体重', 'BMI?height=168.5&weight=55'],
  [2, '男', '请输入身高 请输入腰围', 'BRI?height=168.5&waist=70'],
  [3, '男', '请选择性别 请输入腰围 请输入臀围', 'WHR?hip=92&waist=70&sex=1'],
  [4, '女', '请选择性别 请输入年龄 请输入身高 请输入体重', 'BMR?sex=2&age=28&height=168.5&weight=55'],
  [5, '男', '请选择性别 请输入年龄 请输入身高 请输入体重 请选择你的日常活动水平', 'TDEE?sex=1&age=28&height=168.5&weight=55&activityLevel=3'],
  [6, '男', '请选择性别 请输入年龄 请输入身高 请输入腰围 请输入颈围', 'BF?sex=1&age=28&height=168.5&waist=70&neck=32&hip=0'],
  [6, '女', '请选择性别 请输入年龄 请输入身高 请输入腰围 请输入颈围 请输入臀围', 'BF?sex=2&age=28&height=168.5&waist=70&neck=32&hip=92'],
  [7, '男', '请输入举起重量 请输入重复次数', '1_RM?weight=40&reps=8'],
  [8, '男', '请输入年龄', 'HRmax?age=28'],
  [9, '男', '请输入年龄 请输入静息心率', 'HRR?RHR=0&age=28'],
])('calculator %d (%s) says %s, then asks %s', async (type, sex, prompts, asked) => {
  const calculator = calculators[type - 1]
  const form = emptyBodyForm()
  for (const prompt of prompts.split(' ')) {
    expect(missingIn(calculator, form)).toBe(prompt)
    const field = fieldAskedBy(prompt)
    form[field] = { ...typed, sex }[field]
  }
  expect(missingIn(calculator, form)).toBeUndefined()
  expect(await calculate(calculator, form)).toBe(`/qen-health/v2/api/health/calculator/v3.7.38/${asked}`)
})
