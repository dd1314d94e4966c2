import { chatKind } from '../../../src/host/im/message'
import { isBlocked } from '../account/blocks'
import { personById } from '../community/people'
import { send } from '../messages/chat'
import { later, seeded } from '../state'
import { isStranger } from './drifters'
import { messagesOf, partnerIn, type Pair } from './note'
import { groupOf, noteMessage } from './pairs'

/** A stranger writes as their phone would: with a notification, and into both lists. */
export function say(pair: Pair, userId: string, txtMsg: string) {
  if (isBlocked(partnerIn(pair, userId), 'chat', userId)) return
  const name = personById(userId)?.name ?? ''
  const chat = { conversationType: chatKind.group, groupId: groupOf(pair), id: pair.id }
  const pushData = JSON.stringify({ type: 100, userId, name, ...chat })
  const [draft] = messagesOf(pair, userId, { txtMsg })
  send(userId, { ...draft, pushOptions: { pushTitle: name, pushContent: txtMsg, pushData } })
  noteMessage(pair, userId, { txtMsg })
}

const answers = [
  '哈喽，没想到真的有人回我～',
  '你平时都喜欢做什么运动呀？',
  '听起来不错，改天我也试试',
  '我一般下班后练一个小时，坚持最难了',
  '那就说好了，互相监督，谁也别偷懒',
  '我先去练啦，回头再聊！',
]

export const answerTime = 3000

/** By take id. */
const talks = seeded(() => new Map<string, { answered: number; callOff?: () => void }>())

/** A stranger answers once the user has paused, until they have nothing more to say. */
export function awaitAnswer(pair: Pair, userId: string) {
  const partner = partnerIn(pair, userId)
  const talk = talks().get(pair.id) ?? { answered: pair.latest ? 1 : 0 }
  talks().set(pair.id, talk)
  talk.callOff?.()
  if (!isStranger(partner) || talk.answered >= answers.length) return
  talk.callOff = later(answerTime, () => say(pair, partner, answers[talk.answered++]))
}
