import type { Locator, Page } from '@playwright/test'
import { dropSocket, endByItself, leavePaused } from '../../sandbox/control/sport/openWorkout.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { pieces } from '../../sandbox/world/sport/music.ts'
import { openWorkoutOf, pointsSoFar } from '../../sandbox/world/sport/openWorkout.ts'
import { workoutsOf } from '../../sandbox/world/sport/workouts.ts'
import {
  addMotionstate,
  addTrajectory,
  getEndfinish,
  getGauldFalcon,
  getrunRecor,
} from '../../src/api/sport.ts'
import { hike, ride, treadmill } from '../../src/api/sports.ts'
import { hold, loseReply, networkOf } from '../network.ts'
import { control, expect, tap, test, type Phone } from '../phone.ts'
import { endBeforeItsSummary, figure, play, slideToPause, watchWorkout } from './workouts.ts'

const live = 'subPackages/sport/RealTime'
const startPage = 'subPackages/sport/cityRun'
const workout = () => openWorkoutOf(demoUser.id)
const travelled = (page: Page) => page.evaluate(() => window.device.travelled)
const kmOf = (metres: number) => Number((metres / 1000).toFixed(2))

/** Begins a run, or goes on with the workout that was left. */
async function openLive(page: Page, phone: Phone, query: '' | '?run=Resume' = '') {
  const watch = await watchWorkout(page)
  await phone.signIn()
  await phone.open(`/${live}${query}`)
  await watch.connected()
  return watch
}

/** Px between the user and the middle of the map, which grows and shrinks around them. */
async function offCentre(view: Locator) {
  const [map, pin] = await Promise.all(
    [view.getByRole('application'), view.locator('.map-marker:has([src*=orientation])')].map((it) =>
      it.boundingBox(),
    ),
  )
  return Math.abs(map!.y + map!.height / 2 - pin!.y - pin!.height)
}

test('a run with a pause leads from GO to its summary, and leaves nothing running', async ({
  page,
  phone,
  view,
}) => {
  const { frames, pass, running, connected, nothingIsLeft } = await watchWorkout(page)
  const { id: musicId, ...piece } = pieces[0]
  await phone.signIn()
  await phone.store({
    SportsMusic1: { ...piece, musicId },
    typeTabList: { moveType: 1, goalCurrent: 0, goalNumber: 5 },
  })
  await phone.open(`/${startPage}`)
  await tap(view, 'GO')
  await expect(view.getByRole('timer')).toBeVisible()
  await phone.back()
  const start = page.waitForRequest((call) => call.url().includes(addTrajectory.path))
  await pass(4)
  expect((await start).postDataJSON()).toMatchObject({ projectType: 0, targetKm: 5, musicId })
  await expect(view.getByText('目标 5.00 公里')).toBeVisible()
  await connected()
  await phone.back()
  await play(page, { gait: 'run' })
  await pass(100)
  expect(await running()).toMatchObject({ music: true, inBackground: true, screenOn: true })

  await play(page, { gait: 'still' })
  await pass(1)
  await slideToPause(view)
  await expect(page.getByText('60分钟后记录自动结束')).toBeVisible()
  await expect.poll(running).toMatchObject({ intervals: [], music: false, location: false })
  for (const resize of ['收起', '展开']) {
    await tap(view, resize)
    await expect.poll(() => offCentre(view)).toBeLessThan(5)
  }
  const [time, beforePause] = [await figure(view, '总计时间').innerText(), await travelled(page)]
  await play(page, { gait: 'walk' })
  await pass(40)
  await play(page, { gait: 'still' })
  const strolled = (await travelled(page)) - beforePause
  await expect(figure(view, '总计时间')).toHaveText(time)

  await tap(view, '继续跑步')
  await expect.poll(running).toMatchObject({ intervals: [1000, 2000, 4000, 5000, 5000] })
  await play(page, { gait: 'run' })
  await pass(100)
  await play(page, { gait: 'still' })
  await pass(1)
  await slideToPause(view)
  expect(frames[0].type).toBe('track')
  const tracks = workout()!.stretches.map(({ trid }) => trid)
  expect([...new Set(frames.map(({ data }) => data.trid))]).toEqual(tracks)
  expect(tracks).toHaveLength(2)

  await tap(view, '结束')
  await expect
    .poll(async () => (await phone.stack()).slice(-2))
    .toEqual([startPage, 'subPackages/sport/endInfo'])
  const [{ km, steps }] = workoutsOf(demoUser.id)
  expect(Math.abs((km * 1000) / ((await travelled(page)) - strolled) - 1)).toBeLessThan(0.02)
  expect(Math.abs(steps - 600)).toBeLessThan(30)
  await expect(view.getByText(km.toFixed(2)).first()).toBeVisible()
  await nothingIsLeft()
})

test('a map that changes its size while it follows the runner keeps them in its middle', async ({
  page,
  phone,
  view,
}) => {
  const { pass } = await openLive(page, phone)
  await play(page, { gait: 'run' })
  await pass(10)
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000))
  const follows = async () => {
    await page.clock.runFor(20)
    return view.locator('.leaflet-pan-anim').count()
  }
  await expect.poll(follows, { intervals: [0] }).toBe(1)
  await tap(view, '收起')
  await expect.poll(() => offCentre(view)).toBeLessThan(5)
  await page.clock.runFor(300)
  expect(await offCentre(view)).toBeLessThan(5)
})

test('no distance is lost without a network or with the app ended, and none made up by poor fixes', async ({
  page,
  phone,
  view,
}) => {
  const { frames, pass, running, connected } = await openLive(page, phone)
  await play(page, { gait: 'run' })
  await pass(20)

  await play(page, { online: false })
  await pass(120)
  await play(page, { gait: 'still' })
  await pass(10)
  const [line, metres] = [view.locator('.leaflet-overlay-pane path').last(), await travelled(page)]
  const drawn = await line.getAttribute('d')
  await play(page, { accuracy: 51 })
  await pass(20)
  expect(await line.getAttribute('d')).toBe(drawn)
  const uploaded = pointsSoFar(workout()!).length

  // The app is ended before the network is back.
  await page.evaluate(() => {
    addEventListener('pagehide', () => {
      const device = { ...JSON.parse(localStorage.device), online: true, accuracy: 6 }
      delete device.screenKeptOn
      localStorage.device = JSON.stringify(device)
    })
  })
  await page.goto('about:blank')
  await phone.open(`/${startPage}`)
  await page.waitForLoadState('networkidle')
  await tap(view, 'GO')
  await connected()
  expect(pointsSoFar(workout()!).length).toBeGreaterThan(uploaded + 50)
  await expect
    .poll(async () => Math.abs(Number(await figure(view, '公里').innerText()) - kmOf(metres)))
    .toBeLessThan(0.015)
  await expect(figure(view, '总计时间')).toHaveText(/^00:0(2:5|3:[0-3])/)
  expect((await line.boundingBox())!.width + (await line.boundingBox())!.height).toBeGreaterThan(
    200,
  )

  frames.length = 0
  dropSocket()
  await expect.poll(() => frames.some(({ type }) => type === 'track')).toBe(true)
  expect(await running()).toMatchObject({ sockets: 1, intervals: [1000, 2000, 4000, 5000, 5000] })
})

test('GO goes on with the run that the end of the app has cut, also without a network', async ({
  page,
  phone,
  view,
}) => {
  const { pass } = await openLive(page, phone)
  await play(page, { gait: 'run' })
  await pass(60)
  const run = workout()
  await page.goto('about:blank')
  await phone.open(`/${startPage}`)
  await play(page, { online: false })
  await tap(view, 'GO')
  await expect(view.getByText('滑动暂停')).toBeVisible()
  await pass(60)
  await play(page, { online: true })
  await expect(figure(view, '总计时间')).toHaveText(/^00:02:/)
  expect(workout()).toBe(run)
})

test('of the time without the app only that counts in which the user can have run on', async ({
  page,
  phone,
  view,
}) => {
  const { pass, connected } = await openLive(page, phone)
  await play(page, { gait: 'run' })
  await pass(120)
  await play(page, { gait: 'still' })

  const goOnAfter = async (seconds: number, act?: () => Promise<unknown>) => {
    await page.goto('about:blank')
    await pass(seconds)
    await phone.open(`/${startPage}`)
    await act?.()
    await tap(view, 'GO')
    await connected()
  }
  await goOnAfter(1800)
  await expect(figure(view, '总计时间')).toHaveText(/^00:02:/)
  const before = kmOf(await travelled(page))
  await expect
    .poll(async () => Number(await figure(view, '公里').innerText()))
    .toBeCloseTo(before, 1)

  // A kilometre to the north.
  await goOnAfter(400, () =>
    page.evaluate(() => void (window.device.position.latitude += 1 / 111.195)),
  )
  await expect(figure(view, '总计时间')).toHaveText(/^00:0(8|9):/)
  await expect
    .poll(async () => Number(await figure(view, '公里').innerText()))
    .toBeCloseTo(before + 1, 1)
})

test('a pause and a resume hold through a slow network', async ({ page, phone, view }) => {
  leavePaused({ projectType: ride.projectType, minutes: 25 })
  const { pass } = await openLive(page, phone, '?run=Resume')
  const time = figure(view, '总计时间')
  await expect(time).toHaveText(/^00:25:/)

  control.next(addMotionstate, { wait: 1500 })
  await slideToPause(view)
  await tap(view, '继续骑行')
  await expect.poll(() => workout()!.stretches).toHaveLength(3)
  await pass(60)
  await expect(time).toHaveText(/^00:26:/)
})

test('a run whose network is gone at each step has the right time, distance and steps', async ({
  page,
  phone,
  view,
}) => {
  const { pass } = await watchWorkout(page)
  await phone.signIn()
  await phone.open(`/${startPage}`)
  /** How far the phone was carried, in metres and steps. */
  const carried = () => page.evaluate(() => [window.device.travelled, window.device.steps])
  const standstill = view.getByText('网络断开')
  const withoutNetwork = async (act: () => Promise<unknown>, seconds: number) => {
    await play(page, { online: false })
    await act()
    await expect(standstill).toBeVisible()
    await pass(seconds)
    await play(page, { online: true })
    await pass(10)
    await expect(standstill).toBeHidden()
  }
  const start = await carried()
  await tap(view, 'GO')
  await expect(view.getByRole('timer')).toBeVisible()
  await withoutNetwork(async () => {
    await pass(4)
    await expect(view.getByText('滑动暂停')).toBeVisible()
    await play(page, { gait: 'run' })
  }, 80)
  await expect.poll(() => workout()?.stage).toBe('running')

  await play(page, { gait: 'still' })
  const pause = await carried()
  await withoutNetwork(async () => {
    await slideToPause(view)
    await play(page, { gait: 'walk' })
  }, 600)
  await play(page, { gait: 'still' })
  const resume = await carried()
  await expect.poll(() => workout()!.stage).toBe('paused')

  await withoutNetwork(async () => {
    await tap(view, '继续跑步')
    await play(page, { gait: 'run' })
  }, 80)
  await play(page, { gait: 'still' })
  await slideToPause(view)
  await expect.poll(() => workout()!.stage).toBe('paused')
  const end = await carried()
  const [, minutes, rest] = (await figure(view, '总计时间').innerText()).split(':').map(Number)

  await play(page, { online: false })
  await tap(view, '结束')
  await pass(2)
  await expect.poll(phone.stack).not.toContain(live)
  await play(page, { online: true })
  await phone.follow('/pages/index/index')
  await tap(view.getByRole('dialog').filter({ hasText: '继续运动吗' }), '取消')
  await expect.poll(workout).toBeUndefined()

  const [{ km, steps, seconds }] = workoutsOf(demoUser.id)
  const [way, taken] = start.map((from, it) => pause[it] - from + end[it] - resume[it])
  // A slow machine adds some seconds to the three minutes.
  expect(Math.floor(minutes / 2)).toBe(1)
  expect(Math.abs(seconds - minutes * 60 - rest)).toBeLessThan(5)
  expect(Math.abs((km * 1000) / way - 1)).toBeLessThan(0.03)
  expect(Math.abs(steps - taken)).toBeLessThan(40)
})

for (const [where, type] of [
  ['outdoors', 1],
  ['on the treadmill', 4],
]) {
  test(`a run that begins ${where} on a silent line says so`, async ({ page, phone, view }) => {
    const { pass, connected } = await watchWorkout(page)
    await phone.signIn()
    await phone.open()
    // Nor is the small question answered whether there is a line.
    const calls = /\/qen-|:\d+\/$/
    await page.route(calls, () => undefined)
    await phone.follow(`/subPackages/sport/backwards?type=${type}`)
    await expect(view.getByRole('timer')).toBeVisible()
    await pass(5)
    await expect(figure(view, '总计时间')).toBeVisible()
    await pass(30)
    await expect(view.getByText('网络断开，距离稍后更新')).toBeVisible()

    await page.unroute(calls)
    await pass(10)
    await connected()
    // On the treadmill the first report comes only now.
    await pass(10)
    await expect(view.getByText('网络断开')).toBeHidden()
  })
}

test('an end on a slow line, soon after the workout went on, leads to its summary', async ({
  page,
  phone,
  view,
}) => {
  leavePaused({ minutes: 20 })
  const { pass } = await openLive(page, phone, '?run=Resume')
  await expect(figure(view, '总计时间')).toHaveText(/^00:20:/)
  await slideToPause(view)
  await page.evaluate(() => {
    const send = window.fetch
    window.fetch = async (...call) => {
      await new Promise((resolve) => setTimeout(resolve, 3000))
      return send(...call)
    }
  })
  await tap(view, '继续跑步')
  await pass(2)
  await slideToPause(view)
  await tap(view, '结束')
  const network = networkOf(page)
  for (let second = 0; second < 50; second++) {
    await pass(1)
    await network.settle()
  }
  await expect.poll(phone.stack).toContain('subPackages/sport/endInfo')
})

for (const [where, { projectType }, minutes] of [
  ['RealTime', ride, 20],
  ['RealTreadmill', treadmill, 20],
  ['RealTime', ride, 0.5],
] as const) {
  test(`a workout that goes on and ends before its time is known counts in full (${where}, ${minutes} min)`, async ({
    page,
    phone,
    view,
  }) => {
    leavePaused({ projectType, minutes })
    await phone.signIn()
    const letGo = await hold(page, getGauldFalcon)
    await phone.open(`/subPackages/sport/${where}?run=Resume`)
    await slideToPause(view)
    await tap(view, '结束')
    letGo()
    if (minutes < 1) await expect(page.getByText('本次运动时间或距离过短')).toBeVisible()
    else await expect.poll(phone.stack).toContain('subPackages/sport/endInfo')
    await expect.poll(workout).toBeUndefined()
  })
}

test('who was led away from a silent line goes on in peace, and hears later that the run was saved', async ({
  page,
  phone,
  view,
}) => {
  leavePaused({ minutes: 20 })
  const { pass } = await openLive(page, phone, '?run=Resume')
  async function endInVain() {
    const asked = page.waitForRequest(`**${getEndfinish.path}*`)
    await tap(view, '结束')
    await asked
    await pass(20)
    await expect.poll(phone.stack).not.toContain(live)
  }
  await slideToPause(view)
  const letGo = await hold(page, getEndfinish)
  await endInVain()
  await phone.follow('/pages/index/index')
  await tap(view.getByRole('dialog').filter({ hasText: '继续运动吗' }), '确定')
  await expect.poll(() => workout()!.stage).toBe('running')
  letGo()
  await expect(page.getByText('运动仍在继续')).toBeVisible()

  await slideToPause(view)
  await expect.poll(() => workout()!.stage).toBe('paused')
  await networkOf(page).settle()
  const calls = /\/qen-|:\d+\/$/
  await page.route(calls, () => undefined)
  let isBack = () => {}
  await loseReply(page, getEndfinish, () => new Promise<void>((resolve) => (isBack = resolve)))
  await endInVain()
  await page.unroute(calls)
  isBack()
  await expect(page.getByText('结束运动')).toBeVisible()
  expect(workout()).toBeUndefined()
})

for (const [where, { projectType }] of [
  ['RealTime', ride],
  ['RealTreadmill', treadmill],
] as const) {
  test(`an end that hasn’t left the phone yet ends nothing that goes on (${where})`, async ({
    page,
    phone,
    view,
  }) => {
    leavePaused({ projectType, minutes: 20 })
    const { pass } = await watchWorkout(page)
    await phone.signIn()
    const network = networkOf(page)
    // The record before its own, which it waits for.
    const letGo = await hold(page, getrunRecor)
    await phone.open(`/subPackages/sport/${where}?run=Resume`)
    await expect(figure(view, '总计时间')).toHaveText(/^00:20:/)
    await slideToPause(view)
    await expect.poll(() => workout()!.stage).toBe('paused')
    await tap(view, '结束')
    for (let second = 0; second < 20; second++) await pass(1)
    await phone.follow('/pages/index/index')
    await tap(view.getByRole('dialog').filter({ hasText: '继续运动吗' }), '确定')
    await expect.poll(() => workout()!.stage).toBe('running')
    letGo()
    await network.settle()
    expect(workout()?.stage).toBe('running')
  })
}

test('an end from the home tab that a silent line holds up ends nothing that GO goes on with', async ({
  page,
  phone,
  view,
}) => {
  const { pass } = await openLive(page, phone)
  await play(page, { gait: 'run' })
  await pass(120)
  await phone.reload()
  await phone.follow('/pages/index/index')
  const question = view.getByRole('dialog').filter({ hasText: '继续运动吗' })
  await expect(question).toBeVisible()
  const letGo = await hold(page, addMotionstate)
  await tap(question, '取消')
  await pass(20)
  await expect(question).toBeHidden()
  await phone.follow(`/${startPage}`)
  const before = await page.evaluate(() => Date.now())
  await tap(view, 'GO')
  await pass(5)
  await expect.poll(phone.stack).toContain(live)
  letGo()
  await expect.poll(() => workout()?.since ?? 0).toBeGreaterThan(before)
  expect(workout()!.stage).toBe('running')
})

test('whoever doesn’t wait for a late summary is out with one more tap', async ({
  page,
  phone,
  view,
}) => {
  leavePaused({ km: 2, minutes: 20 })
  await endBeforeItsSummary({ page, phone, view }, live)
  await tap(view, '结束')
  await expect.poll(phone.stack).not.toContain(live)
  expect(workoutsOf(demoUser.id)[0].km).toBeCloseTo(2, 1)
})

for (const [end, leaves] of [
  ['too short', undefined],
  ['by itself', undefined],
  ['by itself, on the way', undefined],
  ['by itself, without a network', 'endedByItself'],
  ['a failed finish', 'paused'],
  ['a finish without an answer', 'paused'],
] as const) {
  test(`a hike that ends without a summary (${end}) stops everything`, async ({
    page,
    phone,
    view,
  }) => {
    leavePaused({
      projectType: hike.projectType,
      km: end === 'too short' ? 0.09 : 0.1,
      minutes: 10,
    })
    const { pass, nothingIsLeft } = await openLive(page, phone, '?run=Resume')
    await expect(figure(view, '步数')).toHaveText(/^\d{3,}$/)
    if (end === 'by itself, on the way') {
      await play(page, { gait: 'walk' })
      await pass(10)
    } else {
      await slideToPause(view)
      await expect.poll(() => workout()!.stage).toBe('paused')
    }

    if (end === 'a failed finish') control.next(getEndfinish, { refuse: '服务繁忙' })
    if (end === 'a finish without an answer') await page.route(/track\/finish/, () => undefined)
    if (end.startsWith('by itself')) {
      endByItself()
      await expect(view.getByRole('dialog')).toBeVisible()
      if (leaves) await play(page, { online: false })
    } else await tap(view, '结束')
    if (leaves !== 'paused') {
      await tap(view.getByRole('dialog'), end === 'too short' ? '结束' : '确定')
    } else await pass(20)
    await expect.poll(phone.stack).not.toContain(live)
    expect(workout()?.stage).toBe(leaves)
    // The last of its way may still be on its way.
    if (end.startsWith('by itself'))
      await expect.poll(() => phone.stored('unsentPoints')).toBeFalsy()
    await nothingIsLeft()
  })
}

test('a page that is closed from outside stops its running workout’s sensors', async ({
  page,
  phone,
}) => {
  const { nothingIsLeft } = await openLive(page, phone)
  await phone.follow('/pages/coach/index')
  await expect.poll(phone.stack).not.toContain(live)
  await nothingIsLeft()
})

test('who ends a workout without a network reads on the start page that it is kept, and GO goes on with it', async ({
  page,
  phone,
  view,
}) => {
  leavePaused({ minutes: 20 })
  await phone.signIn()
  await phone.open(`/${startPage}`)
  await tap(view, 'GO')
  await expect(figure(view, '总计时间')).toHaveText(/^00:20:/)
  await slideToPause(view)
  await play(page, { online: false })
  await tap(view, '结束')
  await expect(page.getByText('运动暂时无法结束，数据已保存')).toBeVisible()
  await expect.poll(phone.stack).not.toContain(live)
  await play(page, { online: true })
  await tap(view, 'GO')
  await expect(figure(view, '总计时间')).toHaveText(/^00:20:/)
})
