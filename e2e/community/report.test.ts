import { getcredential } from '../../src/api/common.ts'
import { post } from '../../sandbox/control/community/people.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { complaintsOf } from '../../sandbox/world/safety/complaints.ts'
import { pickPhotos } from '../album.ts'
import { control, expect, tap, test } from '../phone.ts'

test('a post is reported from its page, with a screenshot that is still on its way', async ({
  page,
  phone,
  view,
}) => {
  const { id } = post({ content: '加我买减肥茶' })
  await phone.signIn()
  await phone.open(`/subPackages/community/trends_img?id=${id}`)
  await tap(view, '更多')
  await tap(view, '举报')
  await view.getByRole('checkbox', { name: '广告引流' }).click()
  await tap(view, '添加图片')
  control.next(getcredential, { wait: 1000 })
  await pickPhotos(page, [1])
  await expect(view.getByText('上传中')).toBeVisible()
  await tap(view, '提交')
  await expect(view.getByText('加我买减肥茶')).toBeVisible()
  expect(complaintsOf(demoUser.id).filter(({ type }) => type === 5)).toMatchObject([
    { type: 5, serviceId: id, causes: ['广告引流'], content: '', pictures: [expect.any(String)] },
  ])
})
