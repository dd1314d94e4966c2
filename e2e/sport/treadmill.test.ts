import type { Locator, Page } from '@playwright/test'
import { leavePaused } from '../../sandbox/control/sport/openWorkout.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { finish, openWorkoutOf, secondsOf } from '../../sandbox/world/sport/openWorkout.ts'
import { workoutsOf } from '../../sandbox/world/sport/workouts.ts'
import { addMotionstate, addTrajectory, getEndfinish } from '../../src/api/sport.ts'
import { treadmill } from '../../src/api/sports.ts'
import { loseReply, networkOf } from '../network.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'
import { endBeforeItsSummary, figure, play, slideToPause, watchWorkout } from './workouts.ts'

const live = 'subPackages/sport/RealTreadmill'

/** After 1000 steps of the day the treadmill begins, and no network hears of it. */
async function startOffline({ page, phone, view }: { page: Page; phone: Phone; view: Locator }) {
  const workout = await watchWorkout(page)
  await phone.device({ steps: 1000 })
  await phone.signIn()
  await phone.open('/subPackages/sport/backwards?type=4')
  await expect(view.getByRole('timer')).toBeVisible()
  await play(page, { online: false })
  await workout.pass(4)
  await expect(view.getByText('滑动暂停')).toBeVisible()
  return workout
}

test('a workout on the treadmill is made of steps, also over midnight', async ({
  page,
  phone,
  view,
}) => {
  const { frames, pass, connected, nothingIsLeft } = await watchWorkout(page)
  await phone.device({ steps: 3862 })
  await phone.signIn()
  await phone.open('/subPackages/sport/backwards?type=4')
  await expect(view.getByRole('timer')).toBeVisible()
  await pass(4)
  await connected()
  await play(page, { steps: 3862 + 150 })
  await pass(20)
  await expect(figure(view, '公里')).toHaveText('0.14')

  // The reply to this pause comes after the workout has gone on.
  control.next(addMotionstate, { wait: 2000 })
  await slideToPause(view)
  await tap(view, '结束')
  await expect(page.getByText('60分钟后记录自动结束')).toBeHidden({ timeout: 500 })
  await tap(view.getByRole('dialog'), '继续运动')
  await page.waitForResponse((reply) => reply.request().postData()?.includes('"status":1') ?? false)
  await play(page, { steps: 3 })
  await pass(60)
  await expect(figure(view, '总计时间')).toHaveText(/^00:01:/)

  await play(page, { steps: 3 + 350 })
  await slideToPause(view)
  await expect(figure(view, '公里')).toHaveText('0.45')
  expect(frames.at(-1)).toMatchObject({ type: 'runningMachine', data: { sumStep: 500, meters: 0 } })

  control.next(getEndfinish, { refuse: '服务繁忙' })
  await tap(view, '结束')
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await view.getByRole('button', { name: '结束' }).press('Enter')
  await expect.poll(phone.stack).toContain('subPackages/sport/endInfo')
  expect(workoutsOf(demoUser.id)[0]).toMatchObject({ projectType: 3, steps: 500 })
  await nothingIsLeft()
})

test('the time on the treadmill is right when the network is gone at the start and in a pause', async ({
  page,
  phone,
  view,
}) => {
  const { pass, connected } = await startOffline({ page, phone, view })
  await pass(60)
  await play(page, { online: true })
  await connected()
  await play(page, { steps: 1500 })
  await pass(20)

  await play(page, { online: false })
  await slideToPause(view)
  await pass(600)
  await play(page, { online: true })
  await expect.poll(() => openWorkoutOf(demoUser.id)!.stage).toBe('paused')
  await tap(view, '结束')
  await expect.poll(phone.stack).toContain('subPackages/sport/endInfo')
  const [{ seconds, steps }] = workoutsOf(demoUser.id)
  expect(Math.abs(seconds - 90)).toBeLessThan(10)
  expect(steps).toBe(500)
})

test('a workout on the treadmill of which no network heard is saved from the home tab', async ({
  page,
  phone,
  view,
}) => {
  const { pass } = await startOffline({ page, phone, view })
  await pass(40)
  await play(page, { steps: 1500 })
  await pass(60)
  await slideToPause(view)
  await pass(600)
  // The page stays for one more try.
  for (const stays of [true, false]) {
    await tap(view, '结束')
    await pass(5)
    await expect.poll(async () => (await phone.stack()).includes(live)).toBe(stays)
  }

  await play(page, { online: true })
  await phone.follow('/pages/index/index')
  await tap(view.getByRole('dialog').filter({ hasText: '继续运动吗' }), '取消')
  await expect.poll(() => workoutsOf(demoUser.id)[0]).toMatchObject({ projectType: 3, steps: 500 })
  expect(Math.abs(workoutsOf(demoUser.id)[0].seconds - 100)).toBeLessThan(10)
})

test('a workout on the treadmill outlives the app, also one of which no network heard', async ({
  page,
  phone,
  view,
}) => {
  const { pass } = await startOffline({ page, phone, view })
  await pass(20)
  await play(page, { steps: 1500 })
  await pass(100)
  await page.goto('about:blank')
  control.advance(3_600_000)
  await phone.open('/pages/index/index')
  await play(page, { online: true })
  const goOn = view.getByRole('dialog').filter({ hasText: '继续运动吗' })
  await expect(goOn).toBeVisible()
  expect(openWorkoutOf(demoUser.id)).toMatchObject({ stage: 'paused', steps: 500 })

  // Nor does a network hear at first that it goes on, and pauses again.
  await play(page, { online: false })
  await tap(goOn, '确定')
  await pass(60)
  await slideToPause(view)
  await pass(300)
  await play(page, { online: true })
  await expect(figure(view, '总计时间')).toHaveText(/^00:0(2:5|3:0)/)
  await expect.poll(() => openWorkoutOf(demoUser.id)!.stage).toBe('paused')
  expect(Math.abs(secondsOf(openWorkoutOf(demoUser.id)!) - 180)).toBeLessThan(15)
})

test('a pause on the treadmill holds on a line that fell silent, and while the backend is busy', async ({
  page,
  phone,
  view,
}) => {
  const { pass, connected } = await watchWorkout(page)
  let isSilent = false
  await page.routeWebSocket(/bv\/websocket/, (socket) => {
    const backend = socket.connectToServer()
    const wasSilent = isSilent
    socket.onMessage((frame) => (isSilent && !wasSilent) || backend.send(frame))
  })
  await phone.device({ steps: 1000 })
  await phone.signIn()
  await phone.open(`/${live}`)
  await connected()
  await pass(20)
  isSilent = true
  await play(page, { steps: 1500 })
  await page.clock.fastForward(100_000)
  control.advance(100_000)
  control.next(addMotionstate, { refuse: '服务繁忙' })
  await slideToPause(view)
  await expect(page.getByText('服务繁忙')).toBeVisible()
  await pass(10)
  await expect.poll(() => openWorkoutOf(demoUser.id)!.stage).toBe('paused')
  await pass(300)
  await tap(view, '结束')
  await expect.poll(phone.stack).toContain('subPackages/sport/endInfo')
  const [{ seconds, steps }] = workoutsOf(demoUser.id)
  expect(Math.abs(seconds - 120)).toBeLessThan(20)
  expect(steps).toBe(500)
})

for (const [why, endpoint, mishap, leadsTo] of [
  ['the reply to its finish is lost', getEndfinish, 'lost', /endInfo$/],
  ['its finish stays without an answer', getEndfinish, 'silent', /^pages\//],
  ['its start was refused', addTrajectory, 'refused', /^pages\//],
] as const) {
  test(`a treadmill workout can be left when ${why}`, async ({ page, phone, view }) => {
    const { pass, connected } = await watchWorkout(page)
    if (mishap === 'refused') control.next(endpoint, { refuse: '账号异常', times: 99 })
    else
      await page.route(`**${endpoint.path}*`, async (route) => {
        if (mishap === 'silent') return
        await route.fetch()
        await route.abort()
      })
    await phone.device({ steps: 1000 })
    await phone.signIn()
    await phone.open(`/${live}`)
    if (mishap !== 'refused') await connected()
    await pass(10)
    await play(page, { steps: 1500 })
    await pass(60)
    await slideToPause(view)
    await tap(view, '结束')
    await pass(mishap === 'silent' ? 20 : 5)
    await expect.poll(async () => (await phone.stack()).at(-1)).toMatch(leadsTo)
  })
}

for (const how of ['by this phone', 'by another phone', 'without a reply']) {
  test(`a finish ${how} that leaves no record opens no summary`, async ({ page, phone, view }) => {
    const { pass } = await watchWorkout(page)
    const isNew = how === 'without a reply'
    // Before the first frame the page knows only that the time is long enough.
    await page.routeWebSocket(/bv\/websocket/, () => undefined)
    // The run before it is not its record.
    leavePaused({ projectType: treadmill.projectType, km: 1, minutes: 6 })
    finish(demoUser.id)
    if (!isNew) leavePaused({ projectType: treadmill.projectType, km: 0.05, minutes: 2 })
    await phone.signIn()
    const network = networkOf(page)
    await phone.open(`/${live}${isNew ? '' : '?run=Resume'}`)
    if (isNew) await pass(70)
    await expect(figure(view, '总计时间')).toHaveText(/^00:0[12]:/)
    await network.settle()
    if (how === 'by another phone') finish(demoUser.id)
    if (isNew) await loseReply(page, getEndfinish)
    await slideToPause(view)
    await tap(view, '结束')
    await expect(
      page.getByText('本次运动时间或距离过短，无法保存记录', { exact: true }),
    ).toBeVisible()
    await expect.poll(phone.stack).toEqual([expect.stringMatching(/^pages\//)])
    expect(openWorkoutOf(demoUser.id)).toBeUndefined()
  })
}

test('a summary whose code can’t be had yet follows by itself', async ({ page, phone, view }) => {
  leavePaused({ projectType: treadmill.projectType, km: 2, minutes: 20 })
  await endBeforeItsSummary({ page, phone, view }, live)
  await phone.back()
  expect((await phone.stack()).at(-1)).toBe(live)
  await page.unroute(/assets\/endInfo/)
  await expect.poll(phone.stack).toContain('subPackages/sport/endInfo')
})
