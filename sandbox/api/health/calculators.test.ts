import { beforeEach, expect, test } from 'vitest'
import * as api from '../../../src/api/calculator'
import { personalData, personalDatau } from '../../../src/api/mine'
import { getBmi, getPersonal } from '../../../src/api/mineSettings'
import { callAs } from '../../asApp'
import { reset } from '../../control'

beforeEach(() => {
  reset()
  callAs()
})

type Name = Exclude<keyof typeof api, 'report'>
const calculate = (name: Name, params: object) => api[name]({ params } as never)

const man = { sex: 1, age: 25, height: 180, weight: 65 }

test.each<[Name, object, number, string]>([
  ['BMI', { height: 175, weight: 70 }, 22.86, '正常'],
  ['BMI', { height: '175.', weight: 73.5 }, 24, '超重'],
  // A waist of half the height is the usual limit, and known as a roundness of 3.36.
  ['BRI', { height: 180, waist: 90 }, 3.36, '低风险'],
  ['BRI', { height: 160, waist: 110 }, 7.56, '高风险'],
  ['WHR', { sex: 1, waist: 85, hip: 100 }, 0.85, '正常'],
  ['WHR', { sex: 2, waist: 85, hip: 100 }, 0.85, '中高风险'],
  ['BMR', { ...man, weight: 60 }, 1605, '正常'],
  ['BMR', { sex: 2, age: 30, height: 165, weight: 60 }, 1320, '正常'],
  ['TDEE', { ...man, activityLevel: 1 }, 1986, '偏低'],
  ['TDEE', { ...man, activityLevel: 2 }, 2276, '正常'],
  ['TDEE', { ...man, activityLevel: 3 }, 2565, '正常'],
  ['TDEE', { ...man, activityLevel: 4 }, 2855, '正常'],
  ['TDEE', { ...man, activityLevel: 5 }, 3145, '偏高'],
  ['BF', { sex: 1, age: 25, height: 178, waist: 96, neck: 50, hip: 0 }, 15.7, '健身水平'],
  ['BF', { sex: 2, age: 25, height: 165.1, waist: 76.2, neck: 33.02, hip: 99.06 }, 29.5, '正常'],
  ['RM', { weight: 100, reps: 10 }, 133.3, '正常'],
  ['RM', { weight: 100, reps: 1 }, 100, '正常'],
  ['RM', { weight: 30, reps: 15 }, 45, '仅供参考'],
  ['HRmax', { age: 40 }, 180, '正常'],
  ['HRR', { age: 40, RHR: 70 }, 110, '正常'],
  ['HRR', { age: 40, RHR: 105 }, 75, '偏低'],
])('%s of %j is %d, %s', async (name, params, value, str) => {
  expect(await calculate(name, params)).toMatchObject({ value, str })
})

test.each<[Name, object, string]>([
  ['BMI', { height: 0, weight: 70 }, '请输入正确的身高'],
  ['BMI', { height: 170, weight: '.' }, '请输入正确的体重'],
  ['BMI', { height: 170, weight: '1e3' }, '请输入正确的体重'],
  ['BRI', { height: 30, waist: 100 }, '请检查身高和腰围'],
  ['BMR', { ...man, age: 999 }, '请检查年龄'],
  ['BF', { sex: 1, age: 25, height: 178, waist: 40, neck: 40, hip: 0 }, '各项围度'],
  ['BF', { sex: 1, age: 25, height: 20, waist: 200, neck: 30, hip: 0 }, '各项围度'],
  ['BF', { sex: 2, age: 25, height: 165, waist: 70, neck: 32, hip: 0 }, '请输入正确的臀围'],
  ['RM', { weight: 0, reps: 5 }, '请输入正确的举起重量'],
  ['RM', { weight: 50, reps: 2.5 }, '请输入正确的重复次数'],
  ['HRmax', { age: 220 }, '请检查年龄'],
  ['HRR', { age: 40, RHR: 180 }, '静息心率'],
])('%s of %j is refused: %s', (name, params, message) =>
  expect(calculate(name, params)).rejects.toThrow(message),
)

test('the report says what the calculators say, and lifts the weight that was lifted', async () => {
  const params = { ...man, sex: 1, waist: 80, hip: 95, neck: 37, activityLevel: 3 } as const
  const report = await api.report({ params: { ...params, liftWeight: 90, reps: 5, RHR: 62 } })
  const { value, str, discourse, suggestion } = (await api.BF({ params })) || expect.unreachable()
  expect(report).toMatchObject({
    weight: 65,
    bodyBMI: 20.06,
    bodyRM: 105,
    bodyBF: value,
    bodyBF_str: str,
    bodyBF_discourse: discourse,
    bodyBF_suggestion: suggestion,
  })
})

test.each([
  ['80', 28.34, '肥胖', '偏胖'],
  ['67.74', 24, '正常', '正常'],
  ['', null, '', ''],
])('a saved weight of "%s" makes the BMI %s', async (weight, bmi, bmiLabel, bmiValue) => {
  await personalDatau({ ...((await personalData()) || expect.unreachable()), weight })
  expect(await getBmi()).toMatchObject({ Bmi: bmi, bmiValue })
  expect(await getPersonal()).toMatchObject({ bmi, bmiLabel, preClassFitnessInfo: { weight } })
})
