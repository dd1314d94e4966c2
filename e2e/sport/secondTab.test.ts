import type { Page } from '@playwright/test'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { openWorkoutOf } from '../../sandbox/world/sport/openWorkout.ts'
import { workoutsOf } from '../../sandbox/world/sport/workouts.ts'
import { networkOf } from '../network.ts'
import { stack } from '../pageStack.ts'
import { expect, tap, test } from '../phone.ts'
import { play, slideToPause, watchWorkout } from './workouts.ts'

const carried = (tab: Page) => tab.evaluate(() => [window.device.travelled, window.device.steps])

for (const [where, live, goesOn] of [
  ['outdoors', 'RealTime', 'GO is tapped there'],
  ['on the treadmill', 'RealTreadmill', 'its own is closed'],
] as const) {
  test(`a run ${where} is left alone by a second tab, until ${goesOn}`, async ({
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
    const view = second.locator('.page:not([aria-hidden])')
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
    expect(openWorkoutOf(demoUser.id)!.stage).toBe('running')

    const end = await carried(page)
    if (live === 'RealTime') {
      await second.evaluate(() => window.device.openLink('sorvek://subPackages/sport/cityRun'))
      await tap(view, 'GO')
      await expect(page.locator(`[data-route="subPackages/sport/${live}"]`)).toHaveCount(0)
    } else {
      await page.close()
      await second.evaluate(() => window.device.background())
      await second.evaluate(() => window.device.foreground())
      await expect(question).toBeVisible()
      await tap(view, '确定')
    }
    await slideToPause(view)
    await tap(view, '结束')
    await expect.poll(() => stack(second)).toContain('subPackages/sport/endInfo')
    const [{ km, steps, seconds }] = workoutsOf(demoUser.id)
    const [way, taken] = end.map((to, it) => to - start[it])
    // Their clocks are some seconds apart.
    expect(Math.abs(seconds - 200)).toBeLessThan(25)
    // On a treadmill they are read every nine seconds, and kept as often.
    expect(Math.abs(steps - taken)).toBeLessThan(60)
    if (live === 'RealTime') expect(Math.abs((km * 1000) / way - 1)).toBeLessThan(0.05)
  })
}
