import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { feedbackOf } from '../../sandbox/world/safety/feedback.ts'
import { getQuestionnaire, submitQuestionnaire } from '../../src/api/userBars.ts'
import { doubleTap } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const route = 'subPackages/questionnaire/questionnaire'

test('feedback outlives a late title and a refusal, and is sent once', async ({
  page,
  phone,
  view,
}) => {
  const title = { arrive: () => {} }
  const late = new Promise<void>((resolve) => (title.arrive = resolve))
  await page.route(`**${getQuestionnaire.path}*`, async (call) => {
    await late
    await call.fulfill({ json: { code: 200, data: { description: '本周的反馈', questions: [] } } })
  })
  await phone.signIn()
  await phone.open(`/${route}`)

  await tap(view, '提交反馈')
  await expect(
    page.getByText(
      '请对课程内容进行评分 请选择参加的课程类型 请选择对教练的建议 请选择对Sorvek的建议',
    ),
  ).toBeVisible()
  await page.getByRole('button', { name: '我知道了' }).click()

  await view.getByRole('radio').nth(3).click()
  title.arrive()
  await expect(view.getByRole('heading', { level: 1 })).toHaveText('本周的反馈')
  for (const name of ['都有', '教练到家', '希望定价低一些', '教练太少'])
    await view.getByRole('checkbox', { name }).click()

  control.next(submitQuestionnaire, { refuse: '服务繁忙' })
  await tap(view, '提交反馈')
  await expect(page.getByText('提交失败')).toBeVisible()

  await doubleTap(view.getByRole('button', { name: '提交反馈' }))
  await expect(view.getByAltText('感谢您的反馈')).toBeVisible()
  await expect.poll(phone.stack).not.toContain(route)
  expect(
    feedbackOf(demoUser.id).map(({ answers }) => answers.map((one) => one.answerValue)),
  ).toEqual([['4', 'DOOR_LESSON,BOTH', 'LOWER_PRICE', 'MORE_COACHES']])
})
