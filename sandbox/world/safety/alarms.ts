import type { AlarmRecord } from '../../../src/api/common'
import { refuse } from '../../answer'
import type { Account } from '../account/accounts'
import { contactsOf } from '../account/contacts'
import { now, seeded } from '../state'

const alarms = seeded((): (AlarmRecord & { userId: string; at: number })[] => [])
const messages = seeded((): { userId: string; to: string; text: string }[] => [])

export const alarmsOf = (userId: string) => alarms().filter((one) => one.userId === userId)

/** The SMS that went out on a user's behalf, the earliest first. */
export const messagesFor = (userId: string) => messages().filter((one) => one.userId === userId)

/** An alarm is never refused: it counts without a place too. */
export function raiseAlarm(userId: string, { address, latitude, longitude }: AlarmRecord) {
  alarms().push({ userId, address, latitude, longitude, at: now() })
}

/** Only the user's own contacts are written to, and only in the account's own name. */
export function tellContacts(user: Account, numbers: string[], address: string) {
  const own = contactsOf(user).map(({ mobile }) => mobile)
  if (numbers.some((number) => !own.includes(number))) refuse('只能通知您的紧急联系人')
  const place = address ? `当前位置：${address.slice(0, 100)}` : '暂未获取到位置'
  const text = `【Sorvek】您的亲友${user.realName ?? ''}（${user.phone}）发起了紧急报警，${place}。请尽快与其联系。`
  for (const to of new Set(numbers)) messages().push({ userId: user.id, to, text })
}
