import { allClasses } from '../../sandbox/world/live/classes.ts'
import { isFollowing } from '../../sandbox/world/community/follows.ts'
import { follow } from '../../src/api/live.ts'
import type { Send } from '../sends.ts'

const coach = () => allClasses().find(({ status }) => status === 'upcoming')!.coach

export default {
  "following a class's coach": {
    at: 'subPackages/live/make/make',
    endpoint: follow,
    tap: (view) => view.getByRole('button', { name: /关注/ }).click(),
    kept: ({ id }) => Number(isFollowing(id, coach().id)),
    shows: '已关注',
  },
} satisfies Record<string, Send>
