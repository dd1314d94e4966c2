import dayjs from 'dayjs'
import { getSignMonth, signIn, type SignDay } from '../../../src/api/energy'
import { signToday } from '../../../src/api/mineSettings'
import { answer } from '../../answer'
import {
  energyOfSignIn,
  fullSignEnergy,
  hasSignedToday,
  signedDates,
  signedDaysInMonth,
  signForToday,
} from '../../world/rewards/signIns'
import { dateOf } from '../../world/sport/days'
import { now } from '../../world/state'

export function signDays(userId: string, first: dayjs.Dayjs, length: number): SignDay[] {
  const signed = signedDates(userId)
  return Array.from({ length }, (_, index) => {
    const day = dateOf(first.add(index, 'day'))
    return { day, isSign: signed.has(day), energy: energyOfSignIn(day) }
  })
}

// Both are of whoever asks, whatever `userId` says.
answer(signToday, ({ user }) => hasSignedToday(user.id))
answer(signIn, ({ user }) => signForToday(user.id))

answer(getSignMonth, ({ user }) => {
  const month = dayjs(now()).startOf('month')
  return {
    signRecords: signDays(user.id, month.day(0), 6 * 7).map((record) => ({
      ...record,
      isMonthDay: month.isSame(record.day, 'month'),
    })),
    signDays: signedDaysInMonth(user.id),
    totalDays: month.daysInMonth(),
    fullSignEnergy,
  }
})
