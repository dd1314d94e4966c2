import { beforeEach, expect, test } from 'vitest'
import type { PersonalData } from '../../../src/api/mine'
import { personById } from '../community/people'
import { fitnessOf, saveFitness } from '../safety/fitness'
import { resetWorld } from '../state'
import { demoUser, userWith } from './accounts'
import { personalDataOf, savePersonalData } from './personalData'

beforeEach(resetWorld)

const change = (fields: Partial<PersonalData>) =>
  savePersonalData(userWith(), { ...personalDataOf(userWith()), ...fields })

test('a change shows to others, and saving the fitness profile again keeps it', () => {
  change({ userName: ' 满满 ', remarks: '在路上', height: '170.55' })
  saveFitness(demoUser.id, { ...fitnessOf(demoUser.id)!, trainingTarget: '增肌' })
  expect(personById(demoUser.id)).toMatchObject({ name: '满满', motto: '在路上' })
  expect(personalDataOf(userWith()).height).toBe('170.55')
})

test.each<[Partial<PersonalData>, string]>([
  [{ userName: '  ' }, '昵称不能为空'],
  [{ userName: 'Ｓorvek 助手' }, '冒充'],
  // The second letter is a Cyrillic one.
  [{ userName: 'Sоrvék' }, '冒充'],
  [{ userName: '官·方' }, '冒充'],
  [{ userName: '账户通知' }, '冒充'],
  [{ avatar: 'https://elsewhere.example/me.png' }, '头像无效'],
  [{ province: '浙江省' }, '所在地区无效'],
  [{ height: '.' }, '身高和体重'],
  [{ weight: -60 }, '身高和体重'],
  [{ weight: '1'.repeat(400) }, '身高和体重'],
])('%o is refused, and nothing beside it is kept', (fields, message) => {
  const before = personalDataOf(userWith())
  expect(() => change({ remarks: '新的简介', ...fields })).toThrow(message)
  expect(personalDataOf(userWith())).toEqual(before)
})
