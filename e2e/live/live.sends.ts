import { allClasses } from '../../sandbox/world/live/classes.ts'
import { isFollowing, toggleFollow } from '../../sandbox/world/community/follows.ts'
import { follow, makeLive } from '../../src/api/live.ts'
import { from } from '../samples.ts'
import type { Send } from '../sends.ts'

const coach = () => allClasses().find(({ status }) => status === 'upcoming')!.coach

export default {
  "following a class's coach": {
    // Who teaches next depends on the hour.
    given: ({ id }) => {
      if (isFollowing(id, coach().id)) toggleFollow(id, coach().id)
    },
    at: 'subPackages/live/make/make',
    endpoint: follow,
    tap: (view) => view.getByRole('button', { name: '关注', exact: true }).click(),
    kept: ({ id }) => Number(isFollowing(id, coach().id)),
    atOnce: '已关注',
    comesSecond: true,
  },
  'a class that is reserved': {
    at: [
      'subPackages/live/make/make',
      from(
        'subPackages/live/index/index',
        (view) => view.getByRole('tab').nth(1).click(),
        '立即预约',
      ),
    ],
    endpoint: makeLive,
    tap: '立即预约',
    below: '已预约',
  },
} satisfies Record<string, Send>
