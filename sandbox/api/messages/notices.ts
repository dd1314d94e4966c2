import { countTitleUnReadCnt } from '../../../src/api/message'
import { answer } from '../../answer'
import { unreadOf } from '../../world/messages/unread'

answer(countTitleUnReadCnt, ({ user }) => unreadOf(user.id))
