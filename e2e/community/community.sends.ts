import { expect, type Locator } from '@playwright/test'
import { circleNamed, othersCircle, ownedCircle } from '../../sandbox/control/community/circles.ts'
import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { announce } from '../../sandbox/world/community/circleLife.ts'
import { circlesOf } from '../../sandbox/world/community/circles.ts'
import { addComment } from '../../sandbox/world/community/comments.ts'
import { followedBy, isFollowing } from '../../sandbox/world/community/follows.ts'
import { isLikedBy } from '../../sandbox/world/community/likes.ts'
import { members } from '../../sandbox/world/community/people.ts'
import { postsOf, squareFeed } from '../../sandbox/world/community/posts.ts'
import { complaintsOf } from '../../sandbox/world/safety/complaints.ts'
import {
  addActivity,
  daziclock,
  dazilikes,
  delActivity,
  diaryDazi,
  dissolutionDazi,
  joinDazi,
  outDazi,
  transfer,
} from '../../src/api/circle.ts'
import {
  commentSave,
  diarySave,
  followerSave,
  informSave,
  removeOne,
} from '../../src/api/community.ts'
import { fill } from '../samples.ts'
import { heart, type Send } from '../sends.ts'

const stranger = members.find(({ id }) => !isFollowing(demoUser.id, id))!

const inCircles = ({ id }: { id: string }) => circlesOf(id).length
const confirm = (view: Locator) =>
  view
    .getByRole('dialog')
    .getByRole('button', { name: /^(同意|确定.*)$/ })
    .click()

export default {
  'a new post': {
    at: 'subPackages/community/release_img',
    endpoint: diarySave,
    before: [fill('晒运动', '练完收工')],
    tap: (view) => view.getByRole('button', { name: '发布', exact: true }).click(),
    kept: ({ id }) => postsOf(id, id).length,
    shows: '发布成功',
  },
  'a comment': {
    at: 'subPackages/community/trends_img',
    endpoint: commentSave,
    before: ['说点好听的', fill('请输入评论', '真不错')],
    tap: '发布',
    kept: ({ id }) => squareFeed(id)[0].comments.length,
    shows: '真不错',
  },
  'joining a circle': {
    at: ['subPackages/community/partnerMes', { id: circleNamed('女生也要举铁').id }],
    endpoint: joinDazi,
    before: ['立即加入'],
    tap: confirm,
    kept: inCircles,
    shows: '加入成功',
  },
  'leaving a circle': {
    at: ['subPackages/community/partnerMement', { id: othersCircle().id }],
    endpoint: outDazi,
    before: ['退出圈子'],
    tap: confirm,
    kept: inCircles,
    shows: '退出成功',
  },
  'ending a circle': {
    at: 'subPackages/community/partnerMement',
    endpoint: dissolutionDazi,
    before: ['解散圈子'],
    tap: confirm,
    kept: inCircles,
    shows: '解散成功',
  },
  'a circle shared as a post': {
    at: 'subPackages/community/partnerMes',
    endpoint: diaryDazi,
    before: [(view) => view.getByRole('button', { name: '更多' }).first().click()],
    tap: (view) => view.getByRole('button', { name: '社区' }).click(),
    kept: ({ id }) => postsOf(id, id).length,
    shows: '分享成功！',
  },
  'following somebody': {
    at: ['subPackages/coachOrUser/userInfo', { id: stranger.id }],
    endpoint: followerSave,
    tap: (view) => view.getByRole('button', { name: '关注', exact: true }).click(),
    kept: ({ id }) => followedBy(id).length,
    atOnce: '已关注',
    comesSecond: true,
  },
  "a circle's heart": {
    at: ['subPackages/community/partnerMes', { id: othersCircle().id }],
    endpoint: dazilikes,
    ...heart('点赞圈子'),
    kept: ({ id }) => Number(isLikedBy(id, othersCircle())),
  },
  "a circle's new activity": {
    at: 'subPackages/community/addActivity',
    endpoint: addActivity,
    before: [(view) => view.getByRole('textbox').fill('周六晨跑')],
    tap: '完成',
    kept: ({ id }) => circlesOf(id).flatMap(({ activities }) => activities).length,
    shows: '活动发布成功',
  },
  'a report of a partner': {
    at: 'subPackages/match/reportSq',
    endpoint: informSave,
    before: ['恶意骚扰'],
    tap: '提交',
    kept: ({ id }) => complaintsOf(id).length,
    shows: '操作成功',
  },
  'clocking in': {
    at: 'subPackages/community/partnerMes',
    endpoint: daziclock,
    tap: '签到打卡',
    kept: ({ id }) => circlesOf(id).flatMap(({ clockIns }) => clockIns).length,
    shows: '打卡成功',
  },
  "a circle's deleted activity": {
    given: ({ id }) => announce(id, ownedCircle().id, '周日爬山'),
    at: ['subPackages/community/partnerMes', { id: ownedCircle().id }],
    endpoint: delActivity,
    before: [
      (view) => view.getByRole('tab', { name: '活动' }).click(),
      (view) => view.getByRole('button', { name: '删除活动' }).first().click(),
    ],
    tap: confirm,
    kept: ({ id }) => circlesOf(id).flatMap(({ activities }) => activities).length,
    shows: '活动删除成功',
  },
  'a circle that is handed over': {
    given: () => ownedCircle().memberIds.push(stranger.id),
    at: ['subPackages/community/groupMembers', { type: 2, id: ownedCircle().id }],
    endpoint: transfer,
    before: [(view) => view.getByRole('radio').first().click(), '转让'],
    tap: (view) => view.getByRole('button', { name: '确认' }).click(),
    kept: ({ id }) => circlesOf(id).filter(({ ownerId }) => ownerId === id).length,
    shows: (view) => expect(view).not.toHaveAttribute('data-route', /groupMembers$/),
  },
  'a deleted comment': {
    given: ({ id }) => addComment(id, squareFeed(id)[0].id, '真不错呀'),
    at: 'subPackages/community/trends_img',
    endpoint: removeOne,
    before: [(view) => view.getByText('删除', { exact: true }).first().click()],
    tap: confirm,
    kept: ({ id }) => squareFeed(id)[0].comments.length,
    shows: (view) => expect(view.getByText('真不错呀')).toBeHidden(),
  },
} satisfies Record<string, Send>
