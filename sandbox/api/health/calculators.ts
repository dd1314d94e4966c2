import * as api from '../../../src/api/calculator'
import { male } from '../../../src/api/model'
import { answer, refuse } from '../../answer'
import type { Body } from '../../world/health/formulas'
import { resultOf, type IndexName } from '../../world/health/indices'

const labels: Record<keyof Body, string> = {
  sex: '性别',
  age: '年龄',
  height: '身高',
  weight: '体重',
  waist: '腰围',
  hip: '臀围',
  neck: '颈围',
  activityLevel: '活动水平',
  liftWeight: '举起重量',
  reps: '重复次数',
  RHR: '静息心率',
}
const counted = ['age', 'reps', 'RHR']

type Typed = Partial<Record<keyof Body, string>>

/** The app sends what was typed, and checks nothing but that it isn't empty. */
function bodyIn(typed: Typed): Partial<Body> {
  const given = (Object.keys(labels) as (keyof Body)[]).filter((name) => typed[name] !== undefined)
  const figures = given.map((name) => {
    const form = counted.includes(name) ? /^\d{1,10}$/ : /^\d{0,10}(\.\d*)?$/
    const figure = form.test(typed[name]!.trim()) && Number(typed[name])
    return [name, figure || refuse(`请输入正确的${labels[name]}`)]
  })
  return Object.fromEntries(figures)
}

const calculate = (name: IndexName, typed: Typed) => resultOf(name, bodyIn(typed))

answer(api.BMI, ({ query }) => calculate('BMI', query))
answer(api.BRI, ({ query }) => calculate('BRI', query))
answer(api.WHR, ({ query }) => calculate('WHR', query))
answer(api.BMR, ({ query }) => calculate('BMR', query))
answer(api.TDEE, ({ query }) => calculate('TDEE', query))
answer(api.BF, ({ query }) =>
  calculate('BF', Number(query.sex) === male ? { ...query, hip: undefined } : query),
)
answer(api.RM, ({ query }) => calculate('RM', { liftWeight: query.weight, reps: query.reps }))
answer(api.HRmax, ({ query }) => calculate('HRmax', query))
answer(api.HRR, ({ query }) => calculate('HRR', query))

const metrics: api.Metric[] = ['BRI', 'WHR', 'BMR', 'TDEE', 'BF', 'RM', 'HRmax', 'HRR']

answer(api.report, ({ query, user }) => {
  const body = bodyIn(query)
  const { age, height, weight } = body
  const bodyBMI = resultOf('BMI', body).value
  const fields = metrics.flatMap((metric) =>
    Object.entries(resultOf(metric, body)).map(([part, said]) => [
      part === 'value' ? `body${metric}` : `body${metric}_${part}`,
      said,
    ]),
  )
  return { avatar: user.avatar, age, height, weight, bodyBMI, ...Object.fromEntries(fields) }
})
