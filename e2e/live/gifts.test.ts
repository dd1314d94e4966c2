import dayjs from 'dayjs'
import { now, phones } from '../../sandbox/world/state.ts'
import { giveGift } from '../../src/api/live.ts'
import { openSample } from '../openSample.ts'
import { control, expect, test } from '../phone.ts'

test('a gift whose reply is lost as the month turns counts as given', async ({
  page,
  phone,
  view,
}) => {
  await phone.signIn()
  await phone.open()
  await openSample(page, 'subPackages/live/living/living')
  await view.getByText('继续').click()
  await view.getByRole('button', { name: '礼物' }).click()
  await page.route(`**${giveGift.path}*`, async (route) => {
    control.advance(dayjs(now()).add(1, 'month').startOf('month').diff(now()) + 1000)
    phones.ahead = now() - Date.now()
    await route.fetch()
    await route.abort()
  })
  await view.getByText('玫瑰').click()
  await expect(page.getByRole('img', { name: '礼物动画' })).toBeVisible({ timeout: 30_000 })
})
