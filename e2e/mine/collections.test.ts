import { collectionCancel } from '../../src/api/mine.ts'
import { control, expect, tap, test } from '../phone.ts'

test('collected actions are opened, and deleted one by one or all at once', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/siderBar/myCollection')
  await view.getByRole('tab', { name: '动作' }).click()
  await tap(view, '徒手深蹲')
  await expect(view.getByRole('heading', { name: '徒手深蹲' })).toBeVisible()
  await phone.back()

  await tap(view, '管理')
  await tap(view, '删除')
  await expect(page.getByText('请至少选择一条收藏')).toBeVisible()
  const box = (name: string) => view.getByRole('checkbox', { name })
  await box('全选').click()
  await box('臀桥').click()
  await expect(box('全选')).not.toBeChecked()

  control.next(collectionCancel, { refuse: '服务繁忙' })
  await tap(view, '删除')
  await tap(view, '确定')
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await expect(view.getByRole('checkbox', { checked: true })).toHaveCount(5)
  // The question stays; a second tap at once would count as half of a double tap.
  await view.getByRole('button', { name: '确定' }).press('Enter')
  await expect(view.getByRole('checkbox')).toHaveCount(2)

  await box('臀桥').click()
  await expect(box('全选')).toBeChecked()
  await tap(view, '删除')
  await tap(view, '确定')
  await expect(view.getByText('暂无数据')).toBeVisible()
  await expect(box('全选')).not.toBeChecked()
})
