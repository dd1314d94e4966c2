import { ddInfo, sendMsg, updFilter } from '../../src/api/driftNotes.ts'
import { leaveNotes } from '../../sandbox/control/notes/pool.ts'
import { grantRight } from '../../sandbox/control/rewards/rights.ts'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { filterOf, saveFilter } from '../../sandbox/world/notes/filters.ts'
import { adrift } from '../../sandbox/world/notes/pool.ts'
import { pickPhotos } from '../album.ts'
import { drag } from '../finger.ts'
import { holdToTalk, recorded } from '../messages/chat.ts'
import { control, expect, tap, test } from '../phone.ts'
import { noteBox, pairsIn, pool, tapUntil, toastOf } from './pool.ts'

test.beforeEach(({ phone }) => phone.signIn())

test('the allowance ends, keeps the note, and the membership lifts it', async ({
  page,
  phone,
  view,
}) => {
  leaveNotes(0)
  await phone.open(pool)
  await expect(pairsIn(view)).toHaveCount(15)
  await expect(view.getByRole('img', { name: '在线' })).toHaveCount(0)
  await tap(view, '捡一个')
  await expect(toastOf(page, '今日次数已达上限')).toBeVisible()

  await tap(view, '扔一个')
  await tap(view, '发送')
  await expect(toastOf(page, '请输入文字、图片或语音')).toBeVisible()
  await noteBox(view).fill('最后一条')
  await tapUntil(view, '发送', toastOf(page, '今日次数已达上限'))
  await expect(noteBox(view)).toBeHidden()
  expect(adrift()).toEqual([])

  grantRight('dong_dong')
  await phone.comeBack()
  await expect(view.getByRole('img', { name: '在线' }).first()).toBeVisible()
  await tap(view, '扔一个')
  await expect(noteBox(view)).toHaveValue('最后一条')
  await tapUntil(view, '发送', toastOf(page, '发送成功'))
  await tap(view, '捡一个')
  await expect(pairsIn(view).first()).toContainText('山野阿青')

  // The new row has pushed one on into the second page.
  await pairsIn(view).last().scrollIntoViewIfNeeded()
  await page.mouse.wheel(0, 2000)
  await expect(pairsIn(view).last()).toContainText('大力水手Leo')
  await expect(pairsIn(view)).toHaveCount(17)
})

test('a note carries a picture or a voice, and closing gives it up', async ({
  page,
  phone,
  view,
}) => {
  await phone.open(pool)
  await tap(view, '扔一个')
  await noteBox(view).fill('不发了')
  await phone.back()
  await tap(view, '扔一个')
  await expect(noteBox(view)).toHaveValue('')

  await tap(view, '图片')
  await tap(view, '开启权限')
  await pickPhotos(page, [1])
  const picture = view.getByRole('button', { name: '查看图片' })
  await expect(picture).toBeVisible()

  await view.getByRole('button', { name: '语音', exact: true }).click()
  await tap(view.getByRole('dialog', { name: '开启麦克风权限' }), '开启权限')
  await holdToTalk(page)
  await recorded(page, 2)
  await page.mouse.up()
  await expect(view.getByRole('button', { name: /语音 \d 秒/ })).toBeVisible()
  await expect(picture).toBeHidden()
  await tap(view, '发送')
  await expect(toastOf(page, '发送成功')).toBeVisible()
  expect(adrift()).toMatchObject([{ imgMsg: '', audioMsg: expect.stringMatching(/\.aac$/) }])
})

test('who threw a note on a line that then died can leave, and the note goes once', async ({
  page,
  phone,
  view,
}) => {
  const isDead = (url: URL) => url.pathname.endsWith(ddInfo.path)
  await phone.open(pool)
  await tap(view, '扔一个')
  await noteBox(view).fill('信号不好')
  await page.route(`**${sendMsg.path}`, async (route) => {
    await route.fetch()
    await page.route(isDead, (question) => question.abort())
    await route.abort()
  })
  await tap(view, '发送')
  await expect(toastOf(page, '网络异常，正在确认结果')).toBeVisible()
  await phone.back()
  await expect(noteBox(view)).toBeHidden()
  await phone.back()
  await expect(view).not.toHaveAttribute('data-route', /dd/)
  await page.unroute(isDead)
  await expect(toastOf(page, '发送成功')).toBeVisible()
  expect(adrift()).toHaveLength(1)
})

test('a row stays when the chat engine never answers', async ({ page, phone, view }) => {
  await page.routeWebSocket(/im\/messages/, (socket) => {
    const service = socket.connectToServer()
    socket.onMessage((frame) => frame.includes('clearMessages') || service.send(frame))
  })
  await page.clock.install()
  await phone.open(pool)
  await drag(pairsIn(view).nth(1), { x: -120 })
  await tap(view, '删除')
  await expect(view.getByText('正在加载')).toBeVisible()
  await page.clock.runFor(8500)
  await expect(view.getByText('正在加载')).toBeHidden()
  await expect(pairsIn(view).nth(1)).toContainText('桃桃不吃糖')
})

test('the filter limits the next pick-up', async ({ page, phone, view }) => {
  const { id } = userWith()
  saveFilter(id, { ageMin: 20, ageMax: 30, sex: '2', cityCode: '330100' })
  await phone.open(pool)
  // The first page has a "全部筛选".
  await view.getByRole('button', { name: '筛选', exact: true }).click()
  await expect(view.getByText('年龄范围：20~30')).toBeVisible()
  await expect(view.getByRole('radio', { name: '女' })).toBeChecked()
  await tap(view, '浙江省杭州市')
  await tap(view, '取消')
  await expect(view.getByRole('button', { name: '目标区域' })).toContainText('不限')

  await tap(view, '目标区域')
  for (const name of ['河北省', '天津市', '北京市']) await tap(view, name)
  await tap(view, '确认')
  await view.getByRole('radio', { name: '男' }).click()
  // Past the other handle, to the end of the bar.
  await drag(view.getByRole('slider').first(), { x: 300 })
  await expect(view.getByText('年龄范围：30~50')).toBeVisible()
  control.next(updFilter, { refuse: '服务繁忙' })
  await tap(view, '保存')
  await expect(toastOf(page, '服务繁忙')).toBeVisible()
  await tapUntil(view, '保存', toastOf(page, '保存成功'))
  expect(filterOf(id)).toEqual({ ageMin: 30, ageMax: 50, sex: 1, cityCode: '110100' })

  await tap(view, '捡一个')
  await expect(pairsIn(view).first()).toContainText('奥森十公里')
  await tapUntil(view, '捡一个', toastOf(page, '暂无数据'))

  // The first page has a "全部筛选".
  await view.getByRole('button', { name: '筛选', exact: true }).click()
  await expect(view.getByRole('button', { name: '目标区域' })).toHaveText(/^目标区域\s*北京市$/)
  await tap(view, '重置')
  await tap(view, '保存')
  await expect.poll(() => filterOf(id)).toEqual({ ageMin: 18, ageMax: 50, sex: 0, cityCode: '' })
})
