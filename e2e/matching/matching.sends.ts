import { expect, type Locator } from '@playwright/test'
import { personNamed } from '../../sandbox/world/community/people.ts'
import { likesWorkout, pairsOf, partnerIn } from '../../sandbox/world/matching/pairs.ts'
import { decide, likesBy } from '../../sandbox/world/matching/swipes.ts'
import { workoutsOf } from '../../sandbox/world/sport/workouts.ts'
import {
  delSportTarget,
  pairlinkDel,
  pairlinkLike,
  pairSuperLike,
  sportLike,
  sportTarget,
} from '../../src/api/pairLink.ts'
import { from } from '../samples.ts'
import { heart, type Send } from '../sends.ts'

const deck = from('pages/community/index', (view) =>
  view.getByRole('tab', { name: '搭子' }).click(),
)

/** In the system's sheet of actions. */
const choose = (name: string) => (view: Locator) =>
  view.page().getByRole('button', { name }).click({ timeout: 2000 })

export default {
  'a card that is liked': {
    given: ({ id }) =>
      ['夏天的风铃', '陆星河', '乌龙茶少冰'].forEach((name) =>
        decide(id, personNamed(name).id, false),
      ),
    at: ['pages/community/index', deck],
    endpoint: pairlinkLike,
    tap: (view) => view.getByRole('button', { name: '喜欢', exact: true }).click(),
    kept: ({ id }) => likesBy(id).length,
    atOnce: (view) => expect(view.getByText('阿拓')).toBeHidden(),
    isRepeatable: true,
    shows: '阿拓也喜欢了你',
  },
  'a like that is returned': {
    at: 'subPackages/match/likeMe',
    endpoint: pairSuperLike,
    tap: (view) =>
      view
        .getByRole('listitem')
        .filter({ hasText: '阿哲在跑步' })
        .getByRole('button', { name: '喜欢' })
        .click(),
    kept: ({ id }) => pairsOf(id).length,
    shows: '阿哲在跑步也喜欢了你',
  },
  "a partner's heart": {
    at: 'subPackages/match/space',
    endpoint: sportLike,
    before: ['运动记录'],
    ...heart('点赞'),
    kept: ({ id }) =>
      [id, partnerIn(pairsOf(id)[0], id)]
        .flatMap(workoutsOf)
        .filter((workout) => likesWorkout(id, workout.id)).length,
  },
  "partners' new target": {
    at: 'subPackages/match/addTarget',
    endpoint: sportTarget,
    tap: '确认',
    kept: ({ id }) => pairsOf(id).flatMap(({ targets }) => targets).length,
    shows: '设置成功',
  },
  "partners' deleted target": {
    at: 'subPackages/match/space',
    endpoint: delSportTarget,
    before: [(view) => view.getByRole('button', { name: '管理目标' }).first().click()],
    tap: choose('删除'),
    kept: ({ id }) => pairsOf(id).flatMap(({ targets }) => targets).length,
    shows: '去添加',
  },
  'the end of a partnership': {
    at: 'subPackages/match/space',
    endpoint: pairlinkDel,
    before: [(view) => view.getByRole('button', { name: '更多' }).click()],
    tap: choose('解除关系'),
    kept: ({ id }) => pairsOf(id).length,
    shows: (view) => expect(view).not.toHaveAttribute('data-route', /match\/space$/),
  },
} satisfies Record<string, Send>
