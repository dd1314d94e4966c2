import { refuse } from '../../answer'
import { button, choice, typed } from '../../controls'
import { membersIn, setSilent } from '../../world/live/audience'
import { allClasses, classesOnAir, move, type LiveClass } from '../../world/live/classes'
import * as room from '../../world/live/room'
import { commandRoom } from '../../world/messages/chatRooms'
import { coinsOf, grantCoins, takeCoinsBack } from '../../world/wallet/coins'

export { move }
export { appoint, blackList, kickOut, mute } from '../../world/live/room'

/** The class that the user watches; else the first on air. */
export const watchedBy = (userId = '') =>
  classesOnAir().find(({ viewers }) => viewers.has(userId)) ??
  classesOnAir()[0] ??
  refuse('现在没有直播')

/** The scripted audience neither talks nor comes and goes. */
export const silence = () => setSilent(true)

/** One of the members in the room says something. */
export function remark(live: LiveClass, text: string, turn = 0) {
  const talkers = membersIn(live)
  const talker = talkers[turn % talkers.length] ?? refuse('没有可以发言的观众')
  room.say(live, talker.id, text)
  return talker
}

export const pushCourse = (live: LiveClass) => commandRoom(live.groupId, 'CoursePush')

/** The class that the user has reserved goes on air before its time; else the next of all. */
export function startNext(userId = '') {
  const upcoming = allClasses().filter(({ status }) => status === 'upcoming')
  const live = upcoming.find(({ reservedBy }) => reservedBy.has(userId)) ?? upcoming[0]
  move(live, 'start')
  return live
}

export function setCoins(userId: string, coins: number) {
  if (!Number.isSafeInteger(coins) || coins < 0) refuse('S币数量有误')
  const missing = coins - coinsOf(userId)
  if (missing > 0) grantCoins(userId, missing)
  else takeCoinsBack(userId, -missing, '平台调整')
}

function pardon(live: LiveClass, userId: string) {
  live.muted.delete(userId)
  room.blackListOf(live.coach.id).delete(userId)
}

export const controls = [
  button('下一场直播开播', ({ user }) => `「${startNext(user.id).subject.theme}」已开播`),
  choice('主播', { 暂时离开: 'stepAway', 回到直播: 'comeBack', 下播: 'close' }, ({ user }, step) =>
    move(watchedBy(user.id), step),
  ),
  button('主播推送课程', ({ user }) => pushCourse(watchedBy(user.id))),
  choice(
    '关闭直播间',
    { 后台关闭: 'closeByStaff', 官方关闭: 'closeByPlatform' },
    ({ user }, step) => move(watchedBy(user.id), step, '直播内容与标题不符'),
  ),
  choice(
    '直播间对我',
    { 设为管理员: room.appoint, 禁言: room.mute, 请出: room.kickOut, 拉黑: room.blackList },
    ({ user }, act) => act(watchedBy(user.id), user.id),
  ),
  button('解除我的禁言和拉黑', ({ user }) => allClasses().forEach((live) => pardon(live, user.id))),
  typed('S币余额设为', '2000', ({ user }, coins) => setCoins(user.id, Number(coins))),
  typed('观众发言', '教练今天状态真好', ({ user }, text) => void remark(watchedBy(user.id), text)),
  choice('直播间观众', { 安静: true, 聊天: false }, (_, isSilent) => setSilent(isSilent)),
]
