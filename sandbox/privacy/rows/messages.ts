import { aiChat, sessionOne } from '../../../src/api/aiChat'
import * as live from '../../../src/api/live'
import * as api from '../../../src/api/message'
import { studentReport } from '../../../src/api/mineSettings'
import { coaches } from '../../world/booking/coaches'
import { members } from '../../world/community/people'
import { askAssistant, conversationsOf } from '../../world/health/assistant'
import { classesOnAir } from '../../world/live/classes'
import { blackList, mute } from '../../world/live/room'
import { noticesOf } from '../../world/messages/notices'
import { dateOf } from '../../world/sport/days'
import { owner, row } from '../row'

const notice = (type: number) => noticesOf(owner).find((one) => one.type === type)!
const request = () => ({ messageId: notice(6).id, coachId: notice(6).coachId })

function conversation() {
  askAssistant(owner, '1', '膝盖疼怎么办')
  return { sessionId: '1', content: '还能跑步吗' }
}

/** The owner is its administrator, and has dealt with one of the viewers. */
function room() {
  const [onAir] = classesOnAir()
  const userId = members[1].id
  onAir.adminId = owner
  mute(onAir, userId)
  blackList(onAir, userId)
  return { liveId: onAir.id, groupId: onAir.groupId, coachUserId: onAir.coach.id, userId }
}

export const rows = [
  row(api.userMessageRead, () => noticesOf(owner).find(({ read }) => !read)!),
  row(api.queryRefuseInfoById, () => ({ id: notice(17).serviceTag })),
  row(api.confirmStatusCoach, request),
  row(api.confirmCoach, request),
  row(api.refuseCoach, request),
  row(studentReport, () => ({ uid: owner, coachUid: coaches[0].id, date: dateOf() })),

  row(sessionOne, conversation),
  row(aiChat, conversation, { guarded: () => conversationsOf(owner) }),

  row(live.getMsg, room),
  row(live.getBlack, room),
  row(live.cancelMsg, room),
  row(live.cancelBlack, room),
  row(live.disMsg, () => ({ ...room(), userId: members[2].id })),
  row(live.addBlack, () => ({ ...room(), userId: members[2].id })),
]
