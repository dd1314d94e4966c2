import { accountById } from '../account/accounts'
import { members } from '../community/people'
import { later, seeded } from '../state'
import { isOnAir, type LiveClass } from './classes'
import { audienceOf, enter, leave, mayEnter, say } from './room'

/** The members in a room talk, come and go, for as long as a user is there to see it. */

const remarks = [
  '教练好，准时来报到',
  '跟上了跟上了💪',
  '第一次来，零基础能跟吗？',
  '已经出汗了',
  '膝盖不太好，这个动作有替代的吗',
  '打卡第 21 天',
  '讲得好细，终于找到发力的感觉了',
  '还有几组呀😂',
  '今天的音乐好听',
  '带着我妈一起练，她说比广场舞带劲',
  '坚持住，大家加油！',
  '有回放吗？想明早再练一遍',
  '喝口水，马上回来',
]
const pauses = [1200, 2600, 4200, 3000, 5200]

const script = seeded(() => ({ isSilent: false, turn: 0, running: new Set<LiveClass>() }))

export const setSilent = (isSilent: boolean) => void (script().isSilent = isSilent)

export const membersIn = (live: LiveClass) =>
  members.filter(({ id }) => live.viewers.has(id) && !live.muted.has(id))

function takeTurn(live: LiveClass) {
  const turn = script().turn++
  if (turn % 5 === 4) {
    // The regulars stay.
    const passers = members.slice(-8).filter(({ id }) => mayEnter(live, id))
    const passer = passers[turn % passers.length]
    if (passer) (live.viewers.has(passer.id) ? leave : enter)(live, passer.id)
    return
  }
  const talkers = membersIn(live)
  const talker = talkers[(turn * 17) % talkers.length]
  if (talker) say(live, talker.id, remarks[turn % remarks.length])
}

export function wakeAudience(live: LiveClass) {
  const { running } = script()
  if (running.has(live)) return
  running.add(live)
  const goOn = () =>
    later(pauses[script().turn % pauses.length], () => {
      if (!isOnAir(live) || !audienceOf(live).some(accountById)) return void running.delete(live)
      if (!script().isSilent) takeTurn(live)
      goOn()
    })
  goOn()
}
