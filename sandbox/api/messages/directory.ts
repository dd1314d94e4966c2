import { groupList } from '../../../src/api/message'
import { userInfoData } from '../../../src/api/mineSettings'
import { answer, refuse } from '../../answer'
import { conversationWith, partnerWith } from '../../world/messages/directory'

answer(userInfoData, ({ query }) => partnerWith(query.userId) ?? refuse('用户不存在'))

answer(groupList, ({ body, user }) =>
  [...new Set(body)].flatMap((id) => conversationWith(user.id, id) ?? []),
)
