import { beforeEach, expect, it } from 'vitest'
import { processProgressDetail, processProgressList } from '../../../src/api/common'
import { informSave } from '../../../src/api/community'
import { feedbackdetail, feedbackSave } from '../../../src/api/mine'
import { callAs, once } from '../../asApp'
import { reset } from '../../control'
import { demoUser, register } from '../../world/account/accounts'
import { feedbackFrom } from '../../world/mine/feedback'
import { complaintsOf } from '../../world/safety/complaints'

beforeEach(() => {
  reset()
  callAs(register('13900001111').account.phone)
})

it("shows nobody another's feedback or complaint", async () => {
  const [[feedback], [complaint]] = [feedbackFrom(demoUser.id), complaintsOf(demoUser.id)]
  await expect(feedbackdetail({ params: { id: feedback.id } })).rejects.toThrow('不存在')
  await expect(processProgressDetail({ params: { id: complaint.id } })).rejects.toThrow('不存在')
})

it.each([
  [{ type: '99' }, '请选择反馈类型'],
  [{ content: '字'.repeat(301) }, '300字'],
  [{ imgs: 'https://elsewhere.example/a.png' }, '图片无效'],
])('refuses a feedback with a wrong field (%#)', async (wrong, refusal) => {
  const form = { type: '1', content: '', imgs: '', port: 1, ...wrong } as const
  await expect(feedbackSave(form, once)).rejects.toThrow(refusal)
})

it('lists all complaints, though no page is asked for', async () => {
  for (let count = 0; count < 12; count++)
    await informSave({ type: 1, serviceId: '', cause: '其他', content: '', imgUrls: '' }, once)
  expect(await processProgressList({ params: { progress: 1 } })).toHaveProperty(
    'records.length',
    12,
  )
})
