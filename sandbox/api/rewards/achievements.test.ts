import dayjs from 'dayjs'
import { beforeEach, expect, it } from 'vitest'
import { isKnown } from '../../../artwork/index'
import { userInfoByAuth } from '../../../src/api/account'
import { achievementDetail, achievementOwn, achievementOwnList } from '../../../src/api/achievement'
import { answered } from '../../../src/host/failure'
import { callAs } from '../../asApp'
import { reset } from '../../control'
import { workOutToday } from '../../control/posters/day'
import { register, type Account } from '../../world/account/accounts'
import { publish, removePost } from '../../world/community/posts'
import { advance, now } from '../../world/state'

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

it('awards a row of days on the day that completes it, and not across a gap', async () => {
  const days = [0, 2, 1, 2].map((daysLater) => {
    advance(daysLater * 86_400_000)
    workOutToday(0, user.phone)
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
