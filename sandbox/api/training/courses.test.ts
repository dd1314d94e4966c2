import { postCategory } from '../../../src/api/community'
import { orderKind } from '../../../src/api/order'
import dayjs from 'dayjs'
import { beforeEach, expect, test } from 'vitest'
import { getActionDetail } from '../../../src/api/action'
import { updateTrainSex } from '../../../src/api/mineSettings'
import * as api from '../../../src/api/trainingCourse'
import { callAs, once } from '../../asApp'
import { makeOfficial } from '../../control/training/courses'
import { demoUser, register } from '../../world/account/accounts'
import { follow } from '../../world/community/follows'
import { squareFeed } from '../../world/community/posts'
import { ordersOf } from '../../world/orders/orders'
import { dateOf } from '../../world/sport/days'
import { pieces } from '../../world/sport/music'
import { resetWorld } from '../../world/state'
import { actionOf, ownActionsOf } from '../../world/training/actions'
import { libraryItem, seededCourse } from '../../world/training/courseSeeds'
import { levels, types } from '../../world/training/labels'
import { scheduleOf } from '../../world/training/schedule'

const [author, friend] = ['13900001111', '13900002222']
const date = dateOf(dayjs().add(3, 'day'))
const startTime = `${date} 09:05:00`
const official = seededCourse('晨间唤醒操').id
const report = {
  datasetCount: '8',
  datasetGroupCount: 3,
  duration: '75',
  saveDiary: false,
  txt: '',
}

const squat: api.CourseItem = {
  ...libraryItem(actionOf('squat')),
  countUnit: '计数',
  actionCount: 12,
  weights: 0,
}
const form: api.TrainingCourseForm = {
  name: '腿部日',
  shortName: '腿',
  coverUrl: '',
  about: '每周一次',
  actionLevel: levels[1].id,
  actionType: `${types[0].id},${types[2].id}`,
  music: pieces[1].id,
  status: 0,
  group: [{ name: '第一组', loopCount: 3, restDuration: 20, items: [squat] }],
}
const withItem = (changes: Partial<api.CourseItem>) => ({
  group: [{ loopCount: 1, items: [{ ...squat, ...changes }] }],
})

const listed = async (tag: 1 | 2 | 3 | 4, actionType = '') =>
  (await api.tagList({ params: { tag, actionType, name: '', current: 1, size: 20 } })) || undefined
const idsOn = async (tag: 1 | 2 | 3 | 4, actionType = '') =>
  (await listed(tag, actionType))!.records.map(({ id }) => id)
const read = (id: string) => api.getCourseInfo({ params: { id } })
const theDay = async () => (await api.scheduleDateList({ params: { date } })) || []

async function create(changes: Partial<api.TrainingCourseForm> = {}) {
  await api.addCourse({ ...form, ...changes }, once)
  return (await idsOn(2))[0]
}

let authorId: string
let friendId: string
beforeEach(() => {
  resetWorld()
  authorId = register(author).account.id
  friendId = register(friend).account.id
  callAs(author)
})

test('a saved course reads back the same', async () => {
  expect(await read(await create())).toMatchObject({
    ...form,
    group: [{ groupName: '第一组', loopCount: 3, restDuration: 20, items: [squat] }],
    actionTypeNames: '燃脂,塑形',
    musicName: pieces[1].type,
    count: 3,
    updateUser: authorId,
  })
})

test.each<[string, () => Partial<api.TrainingCourseForm>]>([
  ['请输入课程名称', () => ({ name: ' ' })],
  ['封面无效', () => ({ coverUrl: 'https://elsewhere.example/a.png' })],
  ['不存在', () => ({ actionType: levels[0].id })],
  ['组中动作不可为空', () => ({ group: [{ loopCount: 1, items: [] }] })],
  ['循环次数', () => ({ group: [{ loopCount: 101, items: [squat] }] })],
  ['动作次数', () => withItem({ actionCount: 4 })],
  [
    '自建动作不存在',
    () => withItem({ selfBuild: true, actionId: ownActionsOf(demoUser.id)[0].id }),
  ],
])('a course is refused with %s', (message, changes) =>
  expect(create(changes())).rejects.toThrow(message),
)

test('an unpublished course opens for whom it was sent to, and stays its owner’s', async () => {
  const id = await create()
  const share = () => api.actionShare({ id, toUserId: friendId, url: '' }, once)
  await expect(share()).rejects.toThrow('已关注')
  callAs(friend)
  await expect(read(id)).rejects.toThrow('不存在')

  callAs(author)
  follow(authorId, friendId)
  await share()
  callAs(friend)
  await api.arrangeSelf([{ datasetId: id, startTime }], once)
  for (const change of [
    () => api.updCourse({ ...form, id }),
    () => api.delAction({ ids: [id] }, once),
    share,
  ])
    await expect(change()).rejects.toThrow('自己创建')
  expect(await theDay()).toHaveLength(1)

  callAs(author)
  await api.delAction({ ids: [id] }, once)
  expect(scheduleOf(friendId)).toEqual([])
})

test('a course is announced once when it is published, and the staff can adopt it', async () => {
  const id = await create({ actionType: '' })
  const posts = () => squareFeed(friendId).filter(({ courseId }) => courseId === id)
  expect(posts()).toEqual([])
  await api.updCourse({ ...form, id, actionType: '', status: 1 })
  await api.updCourse({ ...form, id, actionType: '', status: 1 })
  expect(posts()).toHaveLength(1)
  makeOfficial(form.name)
  expect(await idsOn(1, types[0].id)).toContain(id)
})

test('only a report against an entry finishes it, and every report counts', async () => {
  await api.arrangeSelf([{ datasetId: official, startTime }], once)
  await api.gfFinish({ ...report, datasetId: official }, once)
  const [entry] = await theDay()
  expect(entry).toMatchObject({ status: 0, id: official, startTime: '09:05' })

  callAs(friend)
  await expect(api.finishCourse({ id: entry.linked })).rejects.toThrow('日程不存在')
  callAs(author)
  await api.actionFinish({ ...report, arrangeId: entry.linked }, once)
  expect(await theDay()).toMatchObject([{ status: 1 }])
  expect(await api.getTotal({ params: { id: official } })).toMatchObject({ total: 2 })
  expect(await idsOn(4)).toEqual([official])
})

test.each(['2020-01-01 09:00:00', `${date} 25:00:00`, ''])(
  'a plan with the time "%s" is refused whole',
  async (time) => {
    const plan = [startTime, time].map((at) => ({ datasetId: official, startTime: at }))
    await expect(api.arrangeSelf(plan, once)).rejects.toThrow()
    expect(await theDay()).toEqual([])
  },
)

test.each([
  [1, '-m-'],
  [2, '-f-'],
] as const)(
  'with the setting %i, library and courses show the %s demonstration',
  async (trainSex, mark) => {
    const id = await create()
    await updateTrainSex({ trainSex })
    const [video, picture] = [expect.stringContaining(mark), expect.stringContaining(mark)]
    expect(await getActionDetail({ params: { id: squat.actionId } })).toMatchObject({
      video,
      titlePicFile: picture,
    })
    expect(await read(id)).toMatchObject({ group: [{ items: [{ video, imgs: picture }] }] })
  },
)

test('every type has an official course, and every course post opens', async () => {
  for (const { id } of types) expect(await idsOn(1, id)).not.toEqual([])
  const posts = squareFeed(authorId).filter(({ category }) => category === postCategory.course)
  expect(posts).not.toEqual([])
  for (const { courseId = '', content } of posts) {
    expect(await read(courseId)).toMatchObject({ name: /「(.+)」/.exec(content)![1] })
  }
})

test('lessons stand among the courses, never online ones and never as still to be trained', () => {
  const lessons = scheduleOf(demoUser.id).filter(({ tag }) => tag === 'order')
  const online = ordersOf(demoUser.id).find(({ number }) => number === lessons[0].linked)!
  expect(lessons.map(({ status }) => status)).not.toContain(0)
  online.kind = orderKind.online
  expect(scheduleOf(demoUser.id).map(({ linked }) => linked)).not.toContain(online.number)
})
