import type { Locator } from '@playwright/test'
import { leavePaused } from '../../sandbox/control/sport/openWorkout.ts'
import { pieces } from '../../sandbox/world/sport/music.ts'
import { setMusicUse, setMusicUseNum } from '../../src/api/sport.ts'
import { treadmill } from '../../src/api/sports.ts'
import { control, expect, tap, test } from '../phone.ts'

/** Of the first ten pieces. */
async function toTheEnd(view: Locator) {
  await view.getByText(pieces[9].type).hover()
  await view.page().mouse.wheel(0, 500)
}

test.beforeEach(({ phone }) => phone.signIn())

test('each sport keeps its own piece until it is tapped again', async ({ page, phone, view }) => {
  const last = pieces.at(-1)!
  await phone.open('/subPackages/sport/cityRun')
  await view.getByRole('tab', { name: '跑步机' }).click()
  await tap(view, '音乐')
  await toTheEnd(view)

  control.next(setMusicUseNum, { refuse: '该音乐已下架' })
  await tap(view, last.type)
  await expect(page.getByText('该音乐已下架')).toBeVisible()
  expect(await phone.stored('SportsMusic4')).toBeNull()

  await tap(view, last.type)
  await expect(view.getByText('请佩戴好手机')).toBeVisible()
  expect(await phone.stored('SportsMusic4')).toMatchObject({ musicId: last.id, audio: last.audio })
  expect(await phone.stored('SportsMusic1')).toBeNull()

  await tap(view, '音乐')
  await toTheEnd(view)
  await tap(view, '使用中')
  await expect(view.getByRole('button', { pressed: true })).toHaveCount(0)
  expect(await phone.stored('SportsMusic4')).toEqual({})
})

test('a running workout plays a new piece once the backend knows it', async ({
  page,
  phone,
  view,
}) => {
  const playing = () =>
    page.evaluate(() => window.device.log.findLast(({ what }) => what === 'sound')?.detail)
  leavePaused({ projectType: treadmill.projectType, km: 1 })
  await phone.open('/subPackages/sport/RealTreadmill?run=Resume')
  await tap(view, '设置音乐')

  control.next(setMusicUse, { refuse: '服务繁忙' })
  await tap(view, pieces[2].type)
  await expect(page.getByText('服务繁忙')).toBeVisible()
  expect(await playing()).toBeUndefined()

  const told = page.waitForRequest((call) => call.url().includes(setMusicUse.path))
  await tap(view, pieces[2].type)
  expect((await told).postDataJSON()).toMatchObject({ musicUrl: pieces[2].audio })
  await expect.poll(playing).toBe(pieces[2].audio)
  await expect.poll(phone.stack).not.toContain('subPackages/sport/setMusic')
})

test('without a sport the choice leaves the plain key alone, and it plays', async ({
  page,
  phone,
  view,
}) => {
  await phone.open('/subPackages/sport/setMusic?moveType=')
  await tap(view, pieces[2].type)
  await expect(page.getByText('设置成功')).toBeVisible()
  const keys = await page.evaluate(() => Object.keys(localStorage))
  expect(keys.filter((key) => key.includes('SportsMusic'))).toEqual(['app:SportsMusic0'])

  const { seconds, loudness } = await page.evaluate(async (address) => {
    const file = await (await fetch(address)).arrayBuffer()
    const sound = await new OfflineAudioContext(1, 1, 22_050).decodeAudioData(file)
    const power = sound.getChannelData(0).reduce((sum, level) => sum + level ** 2, 0)
    return { seconds: sound.duration, loudness: Math.sqrt(power / sound.length) }
  }, pieces[2].audio)
  expect(seconds).toBeGreaterThan(30)
  expect(loudness).toBeGreaterThan(0.05)
})
