import { followedBy } from '../../sandbox/world/notes/connections.ts'
import { likesOf, moodsOf } from '../../sandbox/world/notes/moods.ts'
import { partnerIn } from '../../sandbox/world/notes/note.ts'
import { pairsOf } from '../../sandbox/world/notes/pairs.ts'
import { adrift } from '../../sandbox/world/notes/pool.ts'
import {
  connectUser,
  delNotes,
  likeNotes,
  publishNotes,
  sendMsg,
  takeMsg,
} from '../../src/api/driftNotes.ts'
import { fill, from } from '../samples.ts'
import { heart, type Send } from '../sends.ts'

export default {
  'a new mood note': {
    at: [
      'subPackages/dd/add',
      from(['subPackages/dd/myHome', {}], (view) => view.getByAltText('发布').click()),
    ],
    endpoint: publishNotes,
    before: [fill('此时此刻，想聊些什么呢…', '今晚的风很舒服')],
    tap: '发布',
    kept: ({ id }) => moodsOf(id, id).length,
    shows: '发布成功',
    below: '今晚的风很舒服',
  },
  'following a drift-note home': {
    at: 'subPackages/dd/myHome',
    endpoint: connectUser,
    tap: (view) => view.getByRole('button', { name: '关注', exact: true }).click(),
    kept: ({ id }) => followedBy(id).length,
    atOnce: '已关注',
    comesSecond: true,
  },
  "a mood note's heart": {
    at: 'subPackages/dd/myHome',
    endpoint: likeNotes,
    ...heart('喜欢'),
    kept: ({ id }) => moodsOf(partnerIn(pairsOf(id)[1], id), id).flatMap(likesOf).length,
  },
  'a drift note that is thrown': {
    at: 'subPackages/dd/index',
    endpoint: sendMsg,
    before: [
      (view) => view.getByRole('button', { name: '扔一个' }).click(),
      fill('此时此刻，想聊些什么呢…', '有人一起夜跑吗'),
    ],
    tap: '发送',
    kept: () => adrift().length,
    shows: '发送成功',
  },
  'a drift note that is picked up': {
    at: 'subPackages/dd/index',
    endpoint: takeMsg,
    tap: (view) => view.getByRole('button', { name: '捡一个' }).click(),
    kept: ({ id }) => pairsOf(id).length,
    isRepeatable: true,
  },
  'a deleted mood note': {
    at: ['subPackages/dd/myHome', {}],
    endpoint: delNotes,
    before: [(view) => view.getByRole('button', { name: '更多' }).first().click()],
    tap: (view) => view.page().getByRole('button', { name: '删除' }).click({ timeout: 2000 }),
    kept: ({ id }) => moodsOf(id, id).length,
    shows: '删除成功',
  },
} satisfies Record<string, Send>
