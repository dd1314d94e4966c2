import type { Page } from '@playwright/test'
import { leavePaused, openSockets } from '../../sandbox/control/sport/openWorkout.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { openWorkoutOf } from '../../sandbox/world/sport/openWorkout.ts'
import { workoutsOf } from '../../sandbox/world/sport/workouts.ts'
import { male } from '../../src/api/model.ts'
import { signedIn, storeFirst } from '../../tools/signedIn.ts'
import { networkOf } from '../network.ts'
import { follow, stack } from '../pageStack.ts'
import { expect, tap, test } from '../phone.ts'
import { play, slideToPause, watchWorkout } from './workouts.ts'

/** Its metres, steps and seconds. */
const carried = (tab: Page) =>
  tab.evaluate(() => [window.device.travelled, window.device.steps, Date.now() / 1000])
const viewOf = (tab: Page) => tab.locator('.page:not([aria-hidden])')

for (const [where, live, goOn] of [
  ['outdoors', 'RealTime', 'GO'],
  ['on the treadmill', 'RealTreadmill', '确定'],
] as const) {
  test(`a run ${where} is left alone by a second tab, until its own is closed`, async ({
    page,
    phone,
    context,
  }) => {
    const { pass, connected } = await watchWorkout(page)
    await phone.device({ steps: 1000 })
    await phone.signIn()
    await phone.open(`/subPackages/sport/${live}`)
    await connected()
    const start = await carried(page)
    await play(page, { gait: 'run' })
    await pass(60)

    const second = await context.newPage()
    const view = viewOf(second)
    await second.goto('/#/pages/index/index')
    await expect(view.getByText('今日步数')).toBeVisible()
    // The line is back there first.
    await play(page, { online: false })
    await play(second, { online: false })
    await pass(60)
    await play(second, { online: true })
    await pass(10)
    await networkOf(second).settle()
    const question = view.getByText('继续运动吗')
    await expect(question).toBeHidden()
    await play(page, { online: true })
    await pass(60)
    const { stage, startedAt } = openWorkoutOf(demoUser.id)!
    expect(stage).toBe('running')

    await second.evaluate(() => window.device.openLink('sorvek://subPackages/sport/cityRun'))
    await tap(view, 'GO')
    await expect(second.getByText('运动正在另一个窗口中进行')).toBeVisible()
    const end = await carried(page)
    await page.close()
    const closed = await carried(second)
    if (goOn === '确定') await second.evaluate(() => window.device.back())
    // The browser may hear late that the other tab has gone.
    await expect(async () => {
      await tap(view, goOn)
      await expect.poll(() => stack(second)).toContain(`subPackages/sport/${live}`)
    }).toPass()
    const resumed = await carried(second)
    await slideToPause(view)
    const paused = await carried(second)
    await tap(view, '结束')
    await expect.poll(() => stack(second)).toContain('subPackages/sport/endInfo')
    const [{ km, steps, seconds }] = workoutsOf(demoUser.id)
    const [way, taken] = end.map((to, it) => to - start[it] + paused[it] - resumed[it])
    const later = seconds - (end[2] - startedAt / 1000)
    // Nobody knows how long they rested in between.
    expect(later).toBeGreaterThan(paused[2] - resumed[2] - 15)
    expect(later).toBeLessThan(paused[2] - closed[2] + 15)
    // On a treadmill they are read every nine seconds, and kept as often.
    expect(Math.abs(steps - taken)).toBeLessThan(60)
    // As far as one runs in the same 15 seconds.
    if (live === 'RealTime') expect(Math.abs(km * 1000 - way)).toBeLessThan(56)
  })
}

test('who opens the workout of another tab by a link reads why it stays there', async ({
  phone,
  context,
}) => {
  await phone.signIn()
  await phone.open('/subPackages/sport/RealTime')
  await expect.poll(openSockets).toBe(1)
  const second = await context.newPage()
  await second.goto('/#/subPackages/sport/RealTime')
  await expect(second.locator('#splash')).toBeHidden()
  await expect(second.getByText('运动正在另一个窗口中进行')).toBeVisible({ timeout: 1000 })
  expect(await stack(second)).toEqual(['pages/coach/index'])
})

test('who signs out in a second tab leaves nothing of their run to the next user', async ({
  page,
  phone,
  context,
  sandbox,
}) => {
  await phone.signIn()
  await phone.open('/subPackages/sport/RealTreadmill')
  await expect.poll(openSockets).toBe(1)
  const second = await context.newPage()
  await second.goto('/#/subPackages/mine/setup/index')
  await tap(viewOf(second), '退出登录')
  await expect.poll(() => stack(second)).toEqual(['subPackages/login/other'])
  await expect.poll(openSockets).toBe(0)

  const { account: next } = register('13900002222')
  next.sex = male
  leavePaused({}, next.id)
  await storeFirst(second, await signedIn(sandbox.url, next.phone))
  await second.reload()
  await follow(second, '/pages/index/index')
  await expect(viewOf(second).getByText('继续运动吗')).toBeVisible()
  await expect.poll(() => stack(page)).not.toContain('subPackages/sport/RealTreadmill')
  expect(await phone.stored('unsentPoints')).toBeNull()
})
