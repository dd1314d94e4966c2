import { ddRead } from '../../src/api/driftNotes.ts'
import { register, userWith } from '../../sandbox/world/account/accounts.ts'
import { pairsOf } from '../../sandbox/world/notes/pairs.ts'
import { male } from '../../src/api/model.ts'
import { pickPhotos } from '../album.ts'
import { drag } from '../finger.ts'
import { holdToTalk, recorded, rowsOf, say } from '../messages/chat.ts'
import { control, expect, tap, test } from '../phone.ts'
import { noteBox, pairsIn, pool, toastOf } from './pool.ts'

const granted = { camera: 'allowed', album: 'allowed', microphone: 'allowed' } as const
const [taker, thrower] = ['13900000001', '13900000002']

test('two users meet through a note, chat, read and delete', async ({
  page,
  phone,
  secondPhone,
  view,
}) => {
  test.slow()
  // A link opens nothing for somebody whose first run isn't over.
  for (const number of [taker, thrower]) register(number).account.sex = male
  const otherPage = await secondPhone(thrower, { permissions: granted })
  const other = otherPage.locator('.page:not([aria-hidden])')
  await otherPage.goto(`/#${pool}`, { waitUntil: 'commit' })
  await phone.signIn(taker)
  await phone.device({ permissions: granted })
  await phone.open(pool)
  await expect(view.getByText('安静的时刻，快去憩一下吧')).toBeVisible()

  await tap(other, '扔一个')
  await noteBox(other).fill('有人一起夜跑吗')
  await tap(other, '图片')
  await pickPhotos(otherPage, [3])
  await expect(other.getByRole('button', { name: '查看图片' })).toBeVisible()
  await tap(other, '发送')
  await expect(toastOf(otherPage, '发送成功')).toBeVisible()
  await expect(pairsIn(other)).toHaveCount(0)

  await tap(view, '捡一个')
  await expect(pairsIn(view)).toHaveText([/用户0002.*有人一起夜跑吗/])
  await tap(view, '有人一起夜跑吗')
  await expect(rowsOf(view)).toHaveCount(2)
  await expect(rowsOf(view).first()).toContainText('有人一起夜跑吗')
  await say(view, '我来')
  await tap(view, '更多')
  await view.getByRole('button', { name: '图片', exact: true }).click()
  await pickPhotos(page, [1, 2], { asked: false })
  await expect(rowsOf(view)).toHaveCount(5)
  await view.getByRole('button', { name: '语音', exact: true }).click()
  await holdToTalk(page)
  await recorded(page, 2)
  await page.mouse.up()
  await expect.poll(() => pairsOf(userWith(taker).id)[0].latest?.audioMsg).toMatch(/^\/storage/)

  await otherPage.evaluate(() => (window.device.background(), window.device.foreground()))
  const unread = other.getByRole('img', { name: '未读' })
  await expect(unread).toBeVisible()
  await tap(other, '[语音消息]')
  await expect(rowsOf(other).getByRole('button', { name: '图片消息' })).toHaveCount(3)
  await expect(other.getByRole('button', { name: /语音 \d 秒/ })).toBeVisible()
  await say(other, '八点江边见')
  await expect(rowsOf(view).last()).toContainText('八点江边见')
  // The list waits for it, or would show the dot again.
  control.next(ddRead, { wait: 600 })
  await tap(other, '返回')
  await expect(pairsIn(other)).toHaveText([/用户0001.*八点江边见/])
  await expect(unread).toBeHidden()

  await phone.back()
  await expect(pairsIn(view)).toHaveText([/八点江边见/])
  await drag(pairsIn(view), { x: -120 })
  await tap(view, '删除')
  await expect(view.getByText('安静的时刻')).toBeVisible()

  await tap(other, '八点江边见')
  await expect(rowsOf(other)).toHaveCount(7)
  await say(other, '人呢')
  await expect.poll(() => pairsOf(userWith(taker).id)[0].latest?.txtMsg).toBe('人呢')
  await phone.comeBack()
  await tap(view, '人呢')
  await expect(rowsOf(view)).toHaveText([/人呢/])
})
