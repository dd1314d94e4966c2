import dayjs from 'dayjs'
import { postsOf } from '../community/posts'
import { now } from '../state'

/** A community post earns five more notes each way for its day. */
export const hasDiaryAward = (userId: string) =>
  postsOf(userId, userId).some(({ at }) => dayjs(at).isSame(now(), 'day'))
