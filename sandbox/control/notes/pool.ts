import { refuse } from '../../answer'
import { button, choice, typed } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { areApart } from '../../world/account/blocks'
import { members } from '../../world/community/people'
import { askedToJoin, setLeft } from '../../world/notes/allowance'
import { isStranger } from '../../world/notes/drifters'
import { partnerIn } from '../../world/notes/note'
import { pairBetween, pairsOf, pairUp } from '../../world/notes/pairs'
import { adrift } from '../../world/notes/pool'
import { say } from '../../world/notes/strangers'

/** What strangers and the backend do around the pool. Without a number it is the demo user's. */

/** A stranger picks up the user's latest note, and says so. Answers their name. */
export function pickUp(phone?: string) {
  const { id } = userWith(phone)
  const note = adrift().findLast(({ userId }) => userId === id) ?? refuse('请先扔一条动动')
  const stranger =
    members.find((one) => !pairBetween(id, one.id) && !areApart(id, one.id)) ?? members[0]
  say(pairUp(note, stranger.id), stranger.id, '捡到你的动动啦，交个朋友？')
  return stranger.name
}

/** The stranger of the user's latest chat writes. */
export function strangerWrites(text: string, phone?: string) {
  const { id } = userWith(phone)
  const pair = pairsOf(id).find((one) => isStranger(partnerIn(one, id))) ?? refuse('请先捡一条动动')
  say(pair, partnerIn(pair, id), text)
}

/** So many notes may still be thrown today, and so many picked up. */
export function leaveNotes(left: number, phone?: string) {
  setLeft(userWith(phone), 'throw', left)
  setLeft(userWith(phone), 'take', left)
}

/** Whether chat messages are answered with the offer of the right. */
export const offerRightInChat = (offers: boolean, phone?: string) =>
  void askedToJoin()[offers ? 'add' : 'delete'](userWith(phone).id)

export const controls = [
  button('陌生人捡起我的动动', ({ user }) => `${pickUp(user.phone)}捡起了它`),
  typed('陌生人发来消息', '今天练了吗？', ({ user }, text) => strangerWrites(text, user.phone)),
  choice('今日剩余次数', { 用完: 0, '1 次': 1, '50 次': 50 }, ({ user }, left) =>
    leaveNotes(left, user.phone),
  ),
  choice('聊天时提示开通特权', { 提示: true, 不提示: false }, ({ user }, offers) =>
    offerRightInChat(offers, user.phone),
  ),
]
