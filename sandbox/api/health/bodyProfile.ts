import { getBmi, getPersonal } from '../../../src/api/mineSettings'
import { answer } from '../../answer'
import { personalDataOf } from '../../world/account/personalData'
import { bmiLabelOf, bmiOf } from '../../world/health/indices'
import { fiveBandVerdicts } from '../../world/health/verdicts'
import { fitnessOf } from '../../world/safety/fitness'

answer(getBmi, ({ user }) => {
  const Bmi = bmiOf(user)
  if (Bmi === null) {
    return {
      Bmi,
      bmiValue: '',
      bmiContent: '在个人资料中填写身高和体重后，这里会显示你的BMI和建议。',
    }
  }
  const { bmiValue, bmiContent } = fiveBandVerdicts.find(({ upTo }) => Bmi <= upTo)!
  return { Bmi, bmiValue, bmiContent }
})

answer(getPersonal, ({ user }) => {
  const { height, weight, sex } = personalDataOf(user)
  const bmi = bmiOf(user)
  return {
    height,
    weight,
    sex,
    bmi,
    bmiLabel: bmi === null ? '' : bmiLabelOf(bmi),
    preClassFitnessInfo: fitnessOf(user.id) ?? null,
  }
})
