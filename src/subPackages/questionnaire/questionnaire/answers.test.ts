import { expect, it } from 'vitest'
import { buildSubmitData, emptyForm, validateFormStrict, type Form } from './answers'

const options = (...ends: string[]) => ends.map((end) => `85178685904697611${end}`)
const filled: Form = {
  ...emptyForm(),
  starNum: 4,
  courseType: options('04', '03'),
  suggest: options('06'),
  sorvek: options('09'),
}

it.each<[Partial<Form>, string[]]>([
  [{}, []],
  [{ suggest: options('08'), coachSuggest: ' \n' }, ['请填写对教练的其他建议']],
  [{ suggest: options('08'), coachSuggest: '多拉伸' }, []],
  [{ suggest: options('08'), sorvek: [] }, ['请选择对Sorvek的建议', '请填写对教练的其他建议']],
  [{ sorvek: options('09', '12'), coachSuggest: '多拉伸' }, ['请填写对Sorvek的其他建议']],
])('%j lacks %j', (changed, messages) => {
  expect(validateFormStrict({ ...filled, ...changed })).toEqual(messages)
})

it('sends choices in the order of their list, and a text only beside 其他', () => {
  const { answers } = buildSubmitData({
    ...filled,
    coachSuggest: '没选其他',
    sorvek: options('12'),
    sorvekSuggest: ' 想约早课 ',
  })
  expect(answers.map((one) => [one.answerValue, one.optionIds, one.customText])).toEqual([
    ['4', null, null],
    ['DOOR_LESSON,BOTH', options('03', '04').join(), null],
    ['LOWER_PRICE', options('06').join(), null],
    ['OTHER', options('12').join(), ' 想约早课 '],
  ])
})
