import dayjs from 'dayjs'
import { beforeEach, expect, it } from 'vitest'
import { isKnown } from '../../../artwork/index'
import { userInfoByAuth } from '../../../src/api/account'
import { achievementDetail, achievementOwn, achievementOwnList } from '../../../src/api/achievement'
import { signIn } from '../../../src/api/energy'
import { foodRecipeSave, mealType } from '../../../src/api/food'
import { statistics } from '../../../src/api/mineSettings'
import { updateStepTotal } from '../../../src/api/sport'
import { outdoorRun, treadmill, ride, hike } from '../../../src/api/sports'
import { gfFinish } from '../../../src/api/trainingCourse'
import { answered } from '../../../src/host/failure'
import { callAs, once } from '../../asApp'
import { reset } from '../../control'
import { like } from '../../control/community/people'
import { takeLessonToday, workOutToday } from '../../control/posters/day'
import { register, type Account } from '../../world/account/accounts'
import { publish, removePost } from '../../world/community/posts'
import { foodNamed } from '../../world/diet/foods'
import { dateOf } from '../../world/sport/days'
import { advance, now } from '../../world/state'
import { seededCourse } from '../../world/training/courseSeeds'

const detail = (ruleId: string) => achievementDetail({ params: { ruleId } }).then(answered)

let user: Account
beforeEach(() => {
  reset()
  user = register('13900001111').account
  callAs(user.phone)
})

it('gives the demo user some badges of each kind, counts them alike, and draws them all', async () => {
  callAs()
  const { achievementCount, achievementTypeList } = answered(await achievementOwn())
  let lit = 0
  for (const { id: typeId } of achievementTypeList) {
    const { subtypeList } = answered(await achievementOwnList({ params: { typeId } }))
    const rules = subtypeList.flatMap((subtype) => subtype.rules)
    const earned = rules.filter((rule) => rule.achievementTime).length
    expect(earned).toBeGreaterThan(0)
    expect(earned).toBeLessThan(rules.length)
    lit += earned
    const pictures = rules.flatMap((rule) => [rule.badgeImgUrl, rule.blackBadgeImgUrl])
    for (const picture of pictures)
      expect(await isKnown(picture.slice('/files/'.length))).toBe(true)
  }
  expect(achievementCount).toBe(lit)
  expect(await userInfoByAuth()).toMatchObject({ achievementCount: lit })
})

async function earned() {
  const { achievementTypeList } = answered(await achievementOwn())
  const tabs = achievementTypeList.map(({ id: typeId }) =>
    achievementOwnList({ params: { typeId } }).then(answered),
  )
  return (await Promise.all(tabs))
    .flatMap(({ subtypeList }) => subtypeList)
    .flatMap(({ rules }) => rules.filter((rule) => rule.achievementTime))
    .map(({ description }) => description)
}

const train = (saveDiary: boolean) =>
  gfFinish(
    {
      datasetId: seededCourse('晨间唤醒操').id,
      datasetCount: '8',
      datasetGroupCount: 3,
      duration: '300',
      saveDiary,
      txt: '',
    },
    once,
  )
const eat = (addTime = dateOf()) =>
  foodRecipeSave(
    {
      addTime,
      dietaryType: mealType.breakfast,
      foods: [{ foodId: foodNamed('苹果').rows[0].id, quantity: 100, units: '100克' }],
    },
    once,
  )

it.each<[string, () => unknown, string[]]>([
  ['a run', () => workOutToday(outdoorRun.projectType, user.phone), ['累计跑步1次']],
  ['a hike', () => workOutToday(hike.projectType, user.phone), ['累计徒步1次']],
  ['a ride', () => workOutToday(ride.projectType, user.phone), ['累计骑行1次']],
  ['a treadmill run', () => workOutToday(treadmill.projectType, user.phone), ['累计跑步1次']],
  ['a step too few', () => updateStepTotal({ sportStep: 9999 }), []],
  ['enough steps', () => updateStepTotal({ sportStep: 10_000 }), ['日行万步1天']],
  ['a lesson', () => takeLessonToday(user.phone), ['完成私教1节']],
  ['a course', () => train(false), ['跟练课程1次']],
  [
    'a sign-in',
    () => signIn({ userId: user.id }, { params: { userId: user.id }, ...once }),
    ['累计签到1天'],
  ],
  ['a meal', eat, ['记录饮食1天']],
  [
    'a posted course that somebody likes',
    () => train(true).then(() => like(user.phone)),
    ['跟练课程1次', '发布动态1条', '收获点赞1个'],
  ],
])('gives a new user for %s its badges and no other', async (_, act, badges) => {
  await act()
  expect(await earned()).toEqual(badges)
  expect(await userInfoByAuth()).toMatchObject({ achievementCount: badges.length })
})

it('counts a meal that is written down ahead on its day, as the mine tab does', async () => {
  const counts = async () => [
    (await detail('diet-1-1')).progressCount,
    answered(await statistics()).userDays,
  ]
  await eat(dateOf(now() + 86_400_000))
  expect(await counts()).toEqual([0, 0])
  advance(86_400_000)
  expect(await counts()).toEqual([1, 1])
})

it('awards a row of days on the day that completes it, and not across a gap', async () => {
  const days = [0, 2, 1, 2].map((daysLater) => {
    advance(daysLater * 86_400_000)
    workOutToday(outdoorRun.projectType, user.phone)
    return dayjs(now()).format('YYYY-MM-DD')
  })
  expect((await detail('streak-1-2')).achievementTime).toContain(days[2])
  expect(await detail('streak-2-3')).toMatchObject({ achievementTime: null, progressCount: 2 })
  expect(await detail('run-2-5')).toMatchObject({ achievementTime: null, progressCount: 4 })
  expect(await detail('ride-1-1')).toMatchObject({ achievementTime: null, progressCount: 0 })
})

it('keeps a badge whose deed is deleted', async () => {
  expect(await userInfoByAuth()).toMatchObject({ achievementCount: 0 })
  const post = publish(user.id, { content: '第一条' })
  expect(await userInfoByAuth()).toMatchObject({ achievementCount: 1 })
  removePost(user.id, post.id)
  expect(await detail('post-1-1')).toMatchObject({
    achievementTime: expect.any(String),
    progressCount: 1,
  })
})
