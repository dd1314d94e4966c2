import { refuse } from '../../answer'
import { button, choice, typed } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { kinds, unknownKind, type NoticeDraft } from '../../world/messages/noticeKinds'
import { sendTo } from '../../world/messages/notices'
import { everythingFor, markRead } from '../../world/messages/unread'
import { now } from '../../world/state'

export { askToBind, proposeLesson } from '../../world/messages/noticeKinds'

/** The backend sends a notice of any type, about the user's latest thing that fits it. */
export function notify(type: number, changes: Partial<NoticeDraft> = {}, phone?: string) {
  const { id } = userWith(phone)
  return sendTo(id, type, { ...(kinds[type] ?? unknownKind)(id, now()), ...changes })
}

/** No notice, like, comment or fan is new any more. */
export const readAll = (phone?: string) => markRead(everythingFor(userWith(phone).id))

const often = { 教练请求绑定: 6, 教练约定时间地点: 83, 平台公告: 13, 动态未过审: 17, 运动周报: 93 }

export const controls = [
  choice('发来通知', often, ({ user }, type) => notify(type, {}, user.phone)),
  typed('按类型编号发来通知', '46', ({ user }, type) =>
    /^\d+$/.test(type) ? notify(Number(type), {}, user.phone).text : refuse('请输入类型的编号'),
  ),
  button('全部标为已读', ({ user }) => readAll(user.phone)),
]
