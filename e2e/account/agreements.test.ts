import dayjs from 'dayjs'
import { protocolDetail, versionsList } from '../../src/api/mineSettings.ts'
import { control, expect, test } from '../phone.ts'

test('an agreement is read, also after a first try without a reply', async ({ page, phone }) => {
  await phone.signIn()
  control.next(protocolDetail, { status: 500 })
  const asked = page.waitForRequest(/protocol\/detail/)
  await phone.open('/subPackages/mine/setup/protocol/detail?id=1719643901234032642')
  expect((await asked).url()).toContain('id=1719643901234032642')

  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(page.getByRole('heading', { name: '产品介绍' })).toBeVisible()
  await expect(page.getByText('Sorvek，把私教带回家')).toBeVisible()
})

test('the version history goes back month by month to the notes of a version', async ({
  page,
  phone,
}) => {
  await phone.signIn()
  await phone.open('/subPackages/mine/setup/about/index')
  await page.getByRole('button', { name: '版本介绍' }).click()
  await expect(page.getByText('3.8.20', { exact: true })).toBeVisible()

  // The trial month had more versions than a page holds.
  const trial = dayjs().subtract(11, 'month')
  control.next(versionsList, { wait: 300 })
  await page.getByRole('button', { name: dayjs().format('YYYY-MM'), exact: true }).click()
  const [years, months] = await page.locator('.van-picker-column').all()
  // A wheel may hold them out of sight.
  await years.getByText(trial.format('YYYY'), { exact: true }).dispatchEvent('click')
  await months.getByText(trial.format('MM'), { exact: true }).dispatchEvent('click')
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('3.8.20', { exact: true })).toBeHidden()
  await expect(page.getByText('2.9.5', { exact: true })).toBeVisible()
  await page.mouse.move(180, 500)
  await page.mouse.wheel(0, 2000)

  await page.getByText('2.9.1', { exact: true }).click()
  await expect(page.getByText('内测用户反馈的第 1 批问题')).toBeVisible()
})
