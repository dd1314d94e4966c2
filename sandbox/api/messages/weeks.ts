import type { Dayjs } from 'dayjs'
import { studentReport, weekReport } from '../../../src/api/mineSettings'
import { answer, refuse } from '../../answer'
import { hoursText } from '../../formats'
import type { Account } from '../../world/account/accounts'
import { coachById } from '../../world/booking/coaches'
import { bondWith } from '../../world/booking/students'
import { dietWeekOf } from '../../world/diet/balance'
import { changesOf, mondayOf, weekOf } from '../../world/messages/weeks'
import { now } from '../../world/state'

function heading({ nickName, avatar }: Account, monday: Dayjs, since: number) {
  const sunday = monday.add(6, 'day')
  return {
    beginDay: monday.format('MM.DD'),
    endDay: sunday.format('MM.DD'),
    year: sunday.year(),
    userName: nickName,
    userAvatar: avatar,
    days: Math.floor((now() - since) / 86_400_000) + 1,
  }
}

answer(weekReport, ({ query, user }) => {
  const monday = mondayOf(query.date)
  const { sport, seconds, steps } = weekOf(user.id, monday)
  return {
    ...heading(user, monday, user.registeredAt),
    ...sport,
    ...changesOf(user.id, monday),
    sportDuration: hoursText(seconds),
    sportSteps: steps,
  }
})

answer(studentReport, ({ query: { uid, coachUid, date }, user }) => {
  if (uid !== user.id) refuse('只能查看自己的周报')
  if (!coachById(coachUid)) refuse('教练不存在')
  const monday = mondayOf(date)
  const { sport } = weekOf(user.id, monday)
  return {
    ...heading(user, monday, bondWith(user.id, coachUid)?.since ?? now()),
    ...sport,
    ...dietWeekOf(user, monday),
  }
})
