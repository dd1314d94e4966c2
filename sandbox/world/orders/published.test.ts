import { beforeEach, expect, it } from 'vitest'
import { advance, reset } from '../../control'
import { demoUser } from '../account/accounts'
import { coachesIn, resting } from '../booking/coaches'
import { courseNamed } from '../booking/courses'
import { book } from '../booking/slots'
import { placeOrder, type Wish } from './place'
import { publishedDays, takerOf } from './published'

beforeEach(reset)

const course = courseNamed('减脂循环训练')
const able = coachesIn('310101').filter(({ courses }) => courses.includes(course))
const publish = (wish: Partial<Wish> = {}) =>
  placeOrder(demoUser.id, { way: 'free', courseId: course.id, cityCode: '310101', ...wish }, () => [
    0, 0,
  ])

it.each([1, 2])(
  'goes through the coaches of sex %i as they are blocked, then to nobody',
  (wantedSex) => {
    const blockedCoachIds: string[] = []
    const wanted = able.filter(({ sex }) => sex === wantedSex)
    expect(wanted).not.toEqual([])
    for (const coach of wanted) {
      expect(takerOf(publish({ wantedSex, blockedCoachIds }))).toBe(coach)
      blockedCoachIds.push(coach.id)
    }
    expect(() => takerOf(publish({ wantedSex, blockedCoachIds }))).toThrow('没有符合要求')
  },
)

it('passes over whoever rests or has a lesson then', () => {
  resting().add(able[0].id)
  expect(takerOf(publish())).toBe(able[1])

  const startsAt = new Date('2030-05-01 10:00').valueOf()
  book(
    'another',
    able.map(({ id }) => id),
    startsAt + 30 * 60_000,
    60,
  )
  expect(() => takerOf({ ...publish(), startsAt })).toThrow('没有符合要求')
})

it('finds a coach for every hour that was offered', () => {
  const order = publish({ wantedSex: able[0].sex })
  const offered = publishedDays()
    .flatMap(({ selectOptions }) => selectOptions)
    .filter(({ isSelect }) => !isSelect)
  for (const { value } of offered) {
    expect(able).toContain(takerOf({ ...order, startsAt: new Date(value).valueOf() }))
  }
})

it('refuses a course that nobody in the city gives, and an hour that is full', () => {
  expect(() => publish({ cityCode: '110105' })).toThrow('当前城市暂未开设该课程')
  const full = publishedDays()
    .flatMap(({ selectOptions }) => selectOptions)
    .find(({ isSelect }) => isSelect)!
  const online = { way: 'online', courseId: courseNamed('线上瑜伽私教').id } as const
  expect(() => publish({ ...online, startTime: full.value })).toThrow('该时间已约满')
})

it('has a free hour on its first day, at any time of the week', () => {
  for (let hour = 0; hour < 7 * 24; hour++) {
    expect(publishedDays()[0].selectOptions.some(({ isSelect }) => !isSelect)).toBe(true)
    advance(3_600_000)
  }
})
