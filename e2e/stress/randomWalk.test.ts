import { pages } from '../../src/app.config.ts'
import { expect, test } from '../phone.ts'
import { openSample } from '../openSample.ts'
import { walker } from './walker.ts'
import { watchApp } from './watch.ts'

const seed = Number(process.env.SEED)
const steps = Number(process.env.STEPS ?? 25)
/** The chat services belong to the app, not to a page. */
const isChat = (thing: string) => thing.startsWith('socket /im/')
const ground = 'subPackages/mine/setup/about/introduce'

pages.forEach(({ route }, index) => {
  const platform = (seed + index) % 2 ? 'ios' : 'android'
  test(`${route} outlives a random walk on ${platform}`, async ({ page, phone, faults }) => {
    test.slow()
    await page.clock.install()
    await watchApp(page)
    await phone.device({ platform })
    await phone.signIn(process.env.WHO)
    const { step, mendNetwork } = await walker(page, phone, seed * 1000 + index)
    const running = () => page.evaluate(() => window.watch.running())
    const pass = async (ms: number) => {
      await page.waitForTimeout(150)
      await page.clock.runFor(ms)
    }
    await phone.open(`/${ground}`)
    await expect.poll(phone.stack).toContain(ground)
    await pass(1000)
    const before = await running()
    const pagesBefore = (await phone.stack()).join()

    const trail: string[] = []
    while (trail.length < steps && !faults.length) {
      const stack = await phone.stack()
      if (!stack.includes(route) || stack.at(-1) === ground) {
        await mendNetwork()
        await openSample(page, route)
        await pass(500)
        await pass(500)
      }
      trail.push(`${(await phone.stack()).at(-1)}: ${await step()}`)
    }
    const story = trail.join('\n')
    expect(faults.splice(0), story).toEqual([])

    await mendNetwork()
    const waits = page.locator('.overlay.loading, .page:not([inert]) .my-loading')
    await expect
      .poll(() => pass(3000).then(() => waits.count()), { message: `endless overlay\n${story}` })
      .toBe(0)

    for (let backs = 0; backs < 12; backs++) {
      const stack = await phone.stack()
      if (stack.at(-1) === ground || !stack.includes(ground)) break
      await phone.back()
      await pass(500)
    }
    const left = await phone.stack()
    // A page may ask before it is left, and a tab that was visited keeps what it runs.
    if (left.join() !== pagesBefore) return
    await expect
      .poll(
        async () => {
          await pass(3000)
          return (await running()).filter((thing) => !before.includes(thing) && !isChat(thing))
        },
        { message: `left running\n${story}` },
      )
      .toEqual([])
  })
})
