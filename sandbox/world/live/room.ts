import { refuse } from '../../answer'
import { exists, personWith } from '../community/people'
import { commandRoom, keepDoors, sayInRoom } from '../messages/chatRooms'
import { seeded } from '../state'
import { allClasses, classesOnAir, isOnAir, type LiveClass } from './classes'
import { payGift, speakerOf } from './gifts'

/** What happens in the room of a class: who is there, speaks, gives and keeps order. */

const blackLists = seeded(() => new Map<string, Set<string>>())
/** Whom a coach keeps out of all their rooms. */
export const blackListOf = (coachId: string) =>
  blackLists().get(coachId) ?? blackLists().set(coachId, new Set()).get(coachId)!

const keptOut = '您已被主播拉黑，无法进入直播间'
const isKeptOut = (live: LiveClass, userId: string) => blackListOf(live.coach.id).has(userId)

keepDoors((room, userId) => {
  const live = allClasses().find(({ groupId }) => groupId === room)
  return live && (isKeptOut(live, userId) ? keptOut : true)
})

/** A line in the chat, after which the phones ask for the audience again. */
const announce = (live: LiveClass, userId: string, content: string) =>
  commandRoom(live.groupId, 'EnterLiveRemind', { ...speakerOf(userId), content })

/** When a viewer's phone was last heard of, by this machine's clock, which no hand moves. */
const lastHeard = seeded(() => new Map<string, number>())
const longestSilence = 60_000

/** Anybody may send such a frame, so it can only keep somebody in the audience who has entered. */
export function hearOf(liveId: unknown, userId: unknown) {
  const key = JSON.stringify([liveId, userId])
  if (lastHeard().has(key)) lastHeard().set(key, Date.now())
}

const isThere = (live: LiveClass, userId: string) =>
  exists(userId) &&
  Date.now() - (lastHeard().get(JSON.stringify([live.id, userId])) ?? Infinity) < longestSilence

/** Who is in the room, less those whose phone has died. */
export const audienceOf = (live: LiveClass) => [...live.viewers].filter((id) => isThere(live, id))

export const expectFrames = (live: LiveClass, userId: string) =>
  void lastHeard().set(JSON.stringify([live.id, userId]), Date.now())

export function enter(live: LiveClass, userId: string) {
  if (isKeptOut(live, userId)) refuse(keptOut)
  if (live.status === 'upcoming') refuse('直播还未开始')
  if (!isOnAir(live) || live.viewers.has(userId)) return
  live.viewers.add(userId)
  announce(live, userId, '进入了直播间')
}

export function leave(live: LiveClass, userId: string) {
  if (live.viewers.delete(userId)) commandRoom(live.groupId, 'LeaveLiveRemind', { userId })
}

function checkPresent(live: LiveClass, userId: string) {
  if (!isOnAir(live)) refuse('直播已结束')
  if (!live.viewers.has(userId)) refuse('您已不在直播间')
}

export function checkLine(text: string) {
  if (!text.trim()) refuse('不能发送空消息哦')
  if ([...text].length > 200) refuse('消息不能超过200字')
}

export function say(live: LiveClass, userId: string, text: string) {
  checkPresent(live, userId)
  if (live.muted.has(userId)) refuse('您已被禁言')
  checkLine(text)
  sayInRoom(live.groupId, speakerOf(userId), text)
}

export function give(live: LiveClass, userId: string, giftId: string) {
  checkPresent(live, userId)
  const { name, giftPrice } = payGift(userId, giftId, live.coach)
  live.given.set(userId, (live.given.get(userId) ?? 0) + giftPrice)
  announce(live, userId, `送出了${name}`)
}

/** The audience by the coins given in this class; among equals, who came first. */
export const rankingOf = (live: LiveClass) =>
  audienceOf(live).sort((a, b) => (live.given.get(b) ?? 0) - (live.given.get(a) ?? 0))

// Keeping order

export function checkAdmin(live: LiveClass, userId: string) {
  if (live.adminId !== userId) refuse('您不是该直播间的管理员')
}

/** A black list is open to who administers a room of its coach. */
export function checkAdminOfCoach(coachId: string, userId: string) {
  if (!allClasses().some((live) => live.coach.id === coachId && live.adminId === userId))
    refuse('您不是该直播间的管理员')
}

const tell = (live: LiveClass, command: string, userId: string, content: string) =>
  commandRoom(live.groupId, command, { userId, content })

export function appoint(live: LiveClass, userId: string) {
  live.adminId = personWith(userId).id
  tell(live, 'AddAdmin', userId, '您已被主播设为管理员')
}

export function mute(live: LiveClass, userId: string) {
  if (live.muted.has(personWith(userId).id)) return
  live.muted.add(userId)
  tell(live, 'LiveUserBanned', userId, '您已被管理员禁言')
}

export function kickOut(live: LiveClass, userId: string) {
  tell(live, 'Kickout', userId, '您已被管理员请出直播间')
  leave(live, userId)
}

export function blackList({ coach }: LiveClass, userId: string) {
  blackListOf(coach.id).add(personWith(userId).id)
  for (const live of classesOnAir().filter((one) => one.coach === coach)) {
    tell(live, 'AddBlack', userId, '您已被管理员拉黑，无法继续观看')
    leave(live, userId)
  }
}

export const mayEnter = (live: LiveClass, userId: string) => !isKeptOut(live, userId)
