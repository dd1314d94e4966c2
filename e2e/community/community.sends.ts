import { demoUser } from '../../sandbox/world/account/accounts.ts'
import { circlesOf } from '../../sandbox/world/community/circles.ts'
import { followedBy, isFollowing } from '../../sandbox/world/community/follows.ts'
import { members } from '../../sandbox/world/community/people.ts'
import { complaintsOf } from '../../sandbox/world/safety/complaints.ts'
import { addActivity } from '../../src/api/circle.ts'
import { followerSave, informSave } from '../../src/api/community.ts'
import type { Send } from '../sends.ts'

const stranger = members.find(({ id }) => !isFollowing(demoUser.id, id))!

export default {
  'following somebody': {
    at: ['subPackages/coachOrUser/userInfo', { id: stranger.id }],
    endpoint: followerSave,
    tap: (view) => view.getByRole('button', { name: '关注', exact: true }).click(),
    kept: ({ id }) => followedBy(id).length,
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
} satisfies Record<string, Send>
