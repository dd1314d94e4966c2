import { beforeEach, expect, test } from 'vitest'
import { studentMycoach, unbindingCoach, userTrainingPageByUserId } from '../../../src/api/mine'
import { addCoach } from '../../../src/api/mineSettings'
import { callAs, once } from '../../asApp'
import { demoUser, register } from '../../world/account/accounts'
import { coachNamed } from '../../world/booking/coaches'
import { resetWorld } from '../../world/state'

const coachId = coachNamed('林知远').id
const params = { current: 1, size: 10 }

beforeEach(() => {
  resetWorld()
  callAs(register('13900001111').account.phone)
})

test('a coach is bound once and left once, and a stranger not at all', async () => {
  await expect(addCoach({ coachId: demoUser.id })).rejects.toThrow('教练不存在')
  await addCoach({ coachId })
  await addCoach({ coachId })
  expect(await studentMycoach({ params })).toMatchObject({ records: [{ userId: coachId }] })

  await unbindingCoach({ params: { coachId }, ...once })
  await expect(unbindingCoach({ params: { coachId }, ...once })).rejects.toThrow('不是该教练的学员')
  callAs()
  expect(await studentMycoach({ params })).toMatchObject({ total: 3 })
})

test("nobody reads another student's records", async () => {
  const month = { coachId, userId: demoUser.id, date: '2026-01' }
  await expect(userTrainingPageByUserId(month, { params })).rejects.toThrow('自己的')
})
