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
  /** For the backend and the phone. */
  function goOnTo(time: number) {
    control.advance(time - now())
    phones.ahead = now() - Date.now()
  }
  const nextMonth = dayjs(now()).add(1, 'month').startOf('month').valueOf()
  goOnTo(nextMonth - 600_000)
  await phone.signIn()
  await phone.open()
  await openSample(page, 'subPackages/live/living/living')
  await view.getByText('继续').click()
  await view.getByRole('button', { name: '礼物' }).click()
  await page.route(`**${giveGift.path}*`, async (route) => {
    goOnTo(nextMonth + 1000)
    await route.fetch()
    await route.abort()
  })
  await view.getByText('玫瑰').click()
  await expect(page.getByRole('img', { name: '礼物动画' })).toBeVisible()
})
