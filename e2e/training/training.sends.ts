import type { Locator } from '@playwright/test'
import { ownActionsOf } from '../../sandbox/world/training/actions.ts'
import { courses } from '../../sandbox/world/training/courses.ts'
import { seededCourse } from '../../sandbox/world/training/courseSeeds.ts'
import { entriesOf } from '../../sandbox/world/training/schedule.ts'
import { trainingsOf } from '../../sandbox/world/training/trainings.ts'
import { addActSelf } from '../../src/api/action.ts'
import {
  actionShare,
  addCourse,
  arrangeSelf,
  delAction,
  gfFinish,
  updCourse,
} from '../../src/api/trainingCourse.ts'
import { cardsSent } from '../messages/chat.ts'
import { fill, from, over } from '../samples.ts'
import type { Send } from '../sends.ts'

const { id } = seededCourse('晨间唤醒操')
const own = seededCourse('我的下班训练')
const openMenu = (view: Locator) => view.getByRole('button', { name: '更多' }).click()
const choose = (name: string) => (view: Locator) =>
  view.page().getByRole('button', { name, exact: true }).click({ timeout: 1000 })
const coursesOf = (userId: string) => courses().filter(({ ownerId }) => ownerId === userId)

export default {
  'a training': {
    at: 'subPackages/train/courseEnd',
    endpoint: gfFinish,
    tap: (view) => view.getByRole('button', { name: '完成', exact: true }).click(),
    kept: (user) => trainingsOf(user.id).length,
    shows: '训练完成',
  },
  'a course in the schedule': {
    at: ['subPackages/train/joinSchedule', over('subPackages/train/schedule', { query: { id } })],
    endpoint: arrangeSelf,
    tap: '确定',
    kept: (user) => entriesOf(user.id).length,
    shows: '加入成功',
    below: '晨间唤醒操',
  },
  'a deleted course': {
    at: [
      'subPackages/train/courseDetail',
      over('subPackages/train/index', { query: { id: own.id } }),
    ],
    endpoint: delAction,
    before: [openMenu],
    tap: choose('删除'),
    kept: (user) => coursesOf(user.id).length,
    shows: '删除成功',
  },
  'a new course': {
    at: [
      'subPackages/train/add',
      from(
        'subPackages/train/index',
        (view) => view.getByRole('tab', { name: '创建' }).click(),
        (view) => view.getByRole('img', { name: '创建课程' }).click(),
      ),
    ],
    endpoint: addCourse,
    before: [fill('请输入课程名称', '护膝训练'), fill('例如：突击减脂训练', '护膝')],
    tap: '保存',
    kept: (user) => coursesOf(user.id).length,
    shows: '保存成功',
    below: '护膝训练',
  },
  'a changed course': {
    at: [
      'subPackages/train/add',
      from(['subPackages/train/courseDetail', { id: own.id }], openMenu, choose('编辑')),
    ],
    endpoint: updCourse,
    before: [fill('请输入课程名称', '周末训练')],
    tap: '保存',
    below: '周末训练',
  },
  'a course sent to a friend': {
    at: 'subPackages/train/follow',
    endpoint: actionShare,
    tap: '林知远',
    kept: ({ id: userId }) => cardsSent(userId, own.id),
    shows: '分享成功',
  },
  'an action of the user’s own': {
    at: 'subPackages/train/action',
    endpoint: addActSelf,
    before: ['自己创建', fill('输入动作名称', '单脚站立')],
    tap: '创建',
    kept: (user) => ownActionsOf(user.id).length,
    shows: '单脚站立',
  },
} satisfies Record<string, Send>
