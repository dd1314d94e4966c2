import { getLiveStreamingApi } from '../../../src/api/community'
import { follow, getCourse, getLiveList, liveInfo, makeLive } from '../../../src/api/live'
import { answer } from '../../answer'
import { toggleFollow } from '../../world/community/follows'
import { classesOn, classesOnAir, classWith, reserve } from '../../world/live/classes'
import { courseOf, itemOf, stateOf } from '../../world/live/views'

answer(getLiveStreamingApi, () => classesOnAir().length)

answer(getLiveList, ({ query, user }) => ({
  livingList: classesOnAir().map((live) => itemOf(live, user.id)),
  list: classesOn(query.queryDate).map((live) => itemOf(live, user.id)),
}))

answer(liveInfo, ({ query, user }) => stateOf(classWith(query.liveId), user.id))
answer(getCourse, ({ body, user }) => courseOf(classWith(body.liveId), user.id))
answer(makeLive, ({ body, user }) => reserve(user.id, classWith(body.liveId)))
answer(follow, ({ body, user }) => toggleFollow(user.id, classWith(body.liveId).coach.id))
