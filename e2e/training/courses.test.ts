import type { Locator } from '@playwright/test'
import dayjs from 'dayjs'
import { male } from '../../src/api/model.ts'
import { resourceLabelList } from '../../src/api/trainingCourse.ts'
import { demoUser, register } from '../../sandbox/world/account/accounts.ts'
import { coachNamed } from '../../sandbox/world/booking/coaches.ts'
import { pieces } from '../../sandbox/world/sport/music.ts'
import { courseDetail, courses } from '../../sandbox/world/training/courses.ts'
import { seededCourse } from '../../sandbox/world/training/courseSeeds.ts'
import { scheduleOf } from '../../sandbox/world/training/schedule.ts'
import { pickPhotos } from '../album.ts'
import { drag } from '../finger.ts'
import { control, expect, tap, test } from '../phone.ts'

const own = seededCourse('我的下班训练')
const exactly = (view: Locator, name: string) => view.getByRole('button', { name, exact: true })

/** With a profile, so that links open, and nothing else. */
function newcomer() {
  const { account } = register('13900001111')
  account.sex = male
  return account.phone
}

async function command(row: Locator, menu: string, name: string) {
  await tap(row, menu)
  await row.page().getByRole('menuitem', { name }).click()
  await expect(row.page().getByRole('menuitem')).toHaveCount(0)
}

test('the list filters official courses by type and searches each tab', async ({ phone, view }) => {
  await phone.signIn()
  control.next(resourceLabelList, { refuse: '服务繁忙' })
  await phone.open('/subPackages/train/index')
  await tap(view, '重新加载')
  const tiles = view.getByRole('button', { name: '个动作' })
  await view.getByRole('radio', { name: '增肌' }).click()
  await expect(tiles).toHaveText([/哑铃上肢增肌/, /引体向上入门/])

  const search = view.getByPlaceholder('请输入课程名称')
  await search.fill('拉伸')
  await search.press('Enter')
  await expect(view.getByText('暂无课程')).toBeVisible()
  await view.getByRole('tab', { name: '教练' }).click()
  await expect(search).toHaveValue('')
  await expect(tiles).toHaveCount(4)
  await view.getByRole('tab', { name: '官方' }).click()
  await expect(tiles).toHaveCount(2)
})

test('a new user builds a course, and it reads back the same', async ({ page, phone, view }) => {
  test.slow()
  await phone.signIn(newcomer())
  await phone.open('/subPackages/train/index')
  await view.getByRole('tab', { name: '创建' }).click()
  await tap(view, '创建课程')
  await tap(view, '保存')
  await expect(page.getByText('请输入必填项')).toBeVisible()
  await expect(view.getByText('请输入简易名称')).toBeVisible()

  await view.getByPlaceholder('请输入课程名称').fill('周末小练')
  await view.getByPlaceholder('例如：突击减脂训练').fill('周末')
  await tap(view, '添加图片')
  await pickPhotos(page, [1])
  await view.getByRole('radio', { name: '进阶' }).click()
  await view.getByRole('checkbox', { name: '核心' }).click()
  await tap(view, '背景音乐')
  await tap(view, pieces[1].type)
  await tap(view, '添加组')
  await tap(view, '保存')
  await expect(page.getByText('组中动作不可为空')).toBeVisible()

  await tap(view, '加动作')
  for (const name of ['标准俯卧撑', '跪姿俯卧撑', '确定（2）']) await tap(view, name)
  const [first, second] = ['第一组', '第二组'].map((name) => view.getByRole('region', { name }))
  const row = first.getByRole('listitem', { name: '跪姿俯卧撑' })
  await tap(row, '上移')
  await tap(row, '计时')
  await view.getByRole('dialog').getByText('计数').click()
  await tap(view, '确认')
  await tap(row, '5次')
  await view.getByPlaceholder('请输入次数').fill('4')
  await tap(view, '确定')
  await expect(page.getByText('次数最少为5次，最多为100次')).toBeVisible()
  await view.getByPlaceholder('请输入次数').fill('12')
  await view.getByPlaceholder('请输入次数').press('Enter')

  await command(first, '组菜单', '复制组')
  await command(first, '组菜单', '添加组后休息')
  await tap(first, '休息时间：10s')
  await view.getByRole('dialog').getByText('01分').click()
  await tap(view.getByRole('dialog', { name: '选择时间' }), '确认')
  await command(second.getByRole('listitem').last(), '动作菜单', '替换动作')
  for (const name of ['哑铃地板卧推', '确定（1）']) await tap(view, name)
  await command(second.getByRole('listitem').first(), '动作菜单', '删除动作')
  await tap(view, '保存')

  await tap(view, '进阶 · 3个动作')
  await expect(view.locator('section').filter({ hasText: '循环' })).toHaveText([
    /第一组 \/ 循环1次\s*跪姿俯卧撑\s*12次\s*标准俯卧撑\s*10″\s*休息70″/,
    /第二组 \/ 循环1次\s*哑铃地板卧推\s*10″\s*$/,
  ])
  await expect(view.locator('.bottom_btn')).toHaveText('加入日程')
  expect(courseDetail(courses()[0])).toMatchObject({
    coverUrl: expect.stringMatching(/\.jpe?g$/),
    actionTypeNames: '核心',
    musicName: pieces[1].type,
    status: 0,
  })
})

test('the owner edits, shares and deletes a course', async ({ page, phone, view }) => {
  const course = courses().find(({ id }) => id === own.id)!
  course.music = pieces[2]
  const before = courseDetail(course)
  await phone.signIn()
  await phone.store({ SportsMusic: { ...pieces[0], musicId: pieces[0].id } })
  await phone.open('/subPackages/train/index')
  await view.getByRole('tab', { name: '创建' }).click()
  await tap(view, own.name)
  const manage = async (name: string) => {
    await tap(view, '更多')
    await exactly(page.locator('body'), name).click()
  }

  // Music that was chosen on another day doesn't replace the course's own.
  await manage('编辑')
  await tap(view.getByRole('region', { name: '第一组' }), '加动作')
  await expect(exactly(view, '确定（0）')).toBeVisible()
  await phone.back()
  await view.getByPlaceholder('请输入课程名称').fill('下班必练')
  await tap(view, '保存')
  await expect(view.getByRole('heading', { name: '下班必练' })).toBeVisible()
  expect(courseDetail(course)).toEqual({ ...before, name: '下班必练' })

  await manage('分享')
  await exactly(view, '林知远').click()
  await expect(view.getByRole('heading', { name: '下班必练' })).toBeVisible()
  const coachId = coachNamed('林知远').id
  await phone.follow(`/subPackages/im/imContent?userId=${coachId}&conversationType=1`)
  await expect(view.getByText('这是我创建的课程')).toBeVisible()
  await view.getByText(own.about).click()

  await manage('删除')
  await expect(page.getByText('删除成功')).toBeVisible()
  expect(scheduleOf(demoUser.id).map(({ id }) => id)).not.toContain(own.id)
})

test('courses are planned, and a coach’s is ticked off by hand', async ({ page, phone, view }) => {
  await phone.signIn(newcomer())
  await phone.open('/subPackages/train/schedule')
  await expect(view.getByText('这一天还没有安排')).toBeVisible()
  await tap(view, '排课')
  for (const names of [['晨间唤醒操', '臀腿塑形'], ['臀腿塑形']]) {
    await tap(view, '选择课程')
    for (const name of names) await view.getByRole('checkbox', { name }).click()
    await tap(view, '确定')
  }
  const rows = view.getByRole('listitem')
  await expect(rows).toHaveText([/晨间唤醒操/, /臀腿塑形/])
  const setTime = async (row: Locator) => {
    await tap(row, '选择时间')
    await tap(view, '确认')
    await expect(row).toContainText(/\d\d:\d\d/)
  }
  await setTime(rows.first())
  await setTime(rows.last())
  await tap(rows.last(), '更改')
  await view.getByRole('radio', { name: '15分钟居家燃脂' }).click()
  await tap(view, '确定')
  await expect(rows.last()).toContainText('15分钟居家燃脂')
  await tap(view, '确定')
  await expect(page.getByText('请选择课程时间')).toBeVisible()
  await setTime(rows.last())
  await tap(view, '确定')

  const entry = view.getByRole('button', { name: '15分钟居家燃脂' })
  await entry.getByText('去训练').click()
  await tap(view, '完成训练')
  await entry.getByText('已完成').click()
  await expect(view.locator('.bottom_btn')).toHaveText('加入日程')
  await expect(exactly(view, '更多')).toBeHidden()
  await tap(view, '加入日程')
  await tap(view, '确定')
  await expect(view.getByText('结束训练')).toBeVisible()
  await phone.back()
  await expect(entry).toHaveCount(2)
})

test('the schedule folds, leads to a lesson and back to today', async ({ phone, view }) => {
  const lesson = scheduleOf(demoUser.id).findLast(
    ({ tag, at }) => tag === 'order' && dayjs().isAfter(at, 'day'),
  )!
  await phone.signIn()
  await phone.open('/subPackages/train/schedule')
  const calendar = view.locator('.calendar-strip')
  await drag(calendar, { y: -40 })
  await expect(exactly(view, '收起月历')).toBeVisible()
  await drag(calendar, { y: -60 })
  await tap(view, '展开月历')

  const day = exactly(view, dayjs(lesson.at).format('M月D日'))
  async function chooseDay() {
    if (!dayjs().isSame(lesson.at, 'month')) await drag(calendar, { x: 150 })
    await expect(day).toHaveClass(/dotted/)
    // A tap right after a swipe counts as its end.
    await day.click({ delay: 150 })
  }
  await chooseDay()
  await tap(view, '回今日')
  await expect(view.getByRole('button', { name: '臀腿塑形' })).toBeVisible()
  await expect(exactly(view, '回今日')).toBeHidden()

  await chooseDay()
  await view.getByRole('button', { name: lesson.title }).getByText('去查看').click()
  await expect
    .poll(phone.stack)
    .toContain(`subPackages/order/${lesson.type === 1 ? 'doorDetail' : 'siteDetail'}`)
})
