import * as api from '../../../src/api/live'
import { answer, page, refuse } from '../../answer'
import { onFrame } from '../../frames'
import { wakeAudience } from '../../world/live/audience'
import { classWith } from '../../world/live/classes'
import { gifts, levelInfoOf } from '../../world/live/gifts'
import * as room from '../../world/live/room'
import { blockEntriesOf, memberOf, stateOf } from '../../world/live/views'

/** The app asks for no page. */
const firstPage = { size: 50 }

/** For calls that name a class and its chat. */
function classIn({ liveId, groupId }: { liveId: string; groupId: string }) {
  const live = classWith(liveId)
  return live.groupId === groupId ? live : refuse('直播间信息有误')
}

answer(api.liveUser, ({ body, user }) => {
  const live = classWith(body.liveId)
  room.expectFrames(live, user.id)
  room.enter(live, user.id)
  wakeAudience(live)
  return stateOf(live, user.id)
})
answer(api.leaveUser, ({ body, user }) => room.leave(classWith(body.liveId), user.id))
onFrame('watchLiveUserStatus', ({ liveId, userId }) => room.hearOf(liveId, userId))

answer(api.getPerson, ({ query, user }) => {
  const live = classWith(query.liveId)
  const ranking = room.rankingOf(live)
  const memberWith = (id: string) => memberOf(live, ranking, id)
  return { page: page(ranking.map(memberWith), firstPage), currentUser: memberWith(user.id) }
})

answer(api.sendMsg, ({ body, user }) => {
  if (!user.isRealName) refuse('请先完成实名认证')
  room.say(classIn(body), user.id, body.content)
})

answer(api.getGiftList, () => gifts)
answer(api.getUserR, ({ user }) => levelInfoOf(user.id))
answer(api.giveGift, ({ query, user }) => room.give(classWith(query.liveId), user.id, query.giftId))

answer(api.getAdmin, ({ body }) => ({ userId: classWith(body.liveId).adminId }))

for (const [endpoint, punish] of [
  [api.disMsg, room.mute],
  [api.addBlack, room.blackList],
] as const) {
  answer(endpoint, ({ body, user }) => {
    const live = classIn(body)
    room.checkAdmin(live, user.id)
    if ([user.id, live.coach.id].includes(body.userId)) refuse('不能对该用户进行此操作')
    punish(live, body.userId)
  })
}

answer(api.getMsg, ({ query, user }) => {
  const live = classWith(query.liveId)
  room.checkAdmin(live, user.id)
  return page(blockEntriesOf(live.muted), firstPage)
})
answer(api.cancelMsg, ({ body, user }) => {
  const live = classWith(body.liveId)
  room.checkAdmin(live, user.id)
  live.muted.delete(body.userId)
})

answer(api.getBlack, ({ query, user }) => {
  room.checkAdminOfCoach(query.coachUserId, user.id)
  return page(blockEntriesOf(room.blackListOf(query.coachUserId)), firstPage)
})
answer(api.cancelBlack, ({ body, user }) => {
  room.checkAdminOfCoach(body.coachUserId, user.id)
  if (body.userId === user.id) refuse('不能对该用户进行此操作')
  room.blackListOf(body.coachUserId).delete(body.userId)
})
