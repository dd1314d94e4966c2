import { areaList } from '@vant/area-data'
import * as api from '../../../src/api/driftNotes'
import { answer, page } from '../../answer'
import { accountById } from '../../world/account/accounts'
import { personWith } from '../../world/community/people'
import { followedBy, followersOf, follows, toggleFollow } from '../../world/notes/connections'
import { ageAndSignOf } from '../../world/community/birthdays'
import { cityCodeOf } from '../../world/notes/drifters'
import { mediaView, type Mood } from '../../world/notes/mood'
import {
  likesOf,
  likesReceivedBy,
  moodFor,
  moodsOf,
  ownMood,
  publishMood,
  removeMood,
  toggleLike,
} from '../../world/notes/moods'
import { pairBetween } from '../../world/notes/pairs'
import { countVisitors, forgetVisitor, visitHome, visitsTo } from '../../world/notes/visits'
import { cityCode } from '../../world/shell/regions'
import { timeText } from '../../world/state'

function moodView(mood: Mood, viewerId: string): api.MoodNote {
  const { id, userId, content, visibility, isPinned } = mood
  return {
    id,
    userId,
    content,
    medium: mediaView(mood),
    visibility,
    createTime: timeText(mood.at),
    isPinned,
    isLike: mood.likes.has(viewerId),
    likesCount: likesOf(mood).length,
  }
}

/** What every list tells of a person. The take id is the way to their home. */
function rowOf(personId: string, viewerId: string) {
  const { name, avatar } = personWith(personId)
  return { name, avatar, takeId: pairBetween(viewerId, personId)?.id ?? '' }
}

const followRows = (people: string[], viewerId: string) =>
  people.map((userId) => ({
    ...rowOf(userId, viewerId),
    userId,
    status: Number(follows(userId, viewerId) && follows(viewerId, userId)),
  }))

const dayOf = ({ at }: { at: number }) => timeText(at).slice(0, 10)

/** Of records that stand the latest first, the next seven days before a date. */
const daysBefore = <Item extends { at: number }>(date: string, records: Item[]) =>
  [...new Set(records.map(dayOf))]
    .filter((day) => !date || day < date.slice(0, 10))
    .slice(0, 7)
    .map((day) => ({ day, records: records.filter((record) => dayOf(record) === day) }))

answer(api.ownInfo, ({ user, query }) => {
  const { id, name, avatar, sex } = personWith(query.uid)
  return {
    userName: name,
    userAvatar: avatar,
    sex,
    ...ageAndSignOf(id),
    city: accountById(id)?.city || (areaList.city_list[cityCode(cityCodeOf(id))] ?? ''),
    follows: follows(user.id, id),
    followsCount: followedBy(id).length,
    beFollowsCount: followersOf(id).length,
    beLikesCount: likesReceivedBy(id).length,
    beLookCount: countVisitors(id),
  }
})

answer(api.otherList, ({ user, query }) => {
  const { id } = personWith(query.uid)
  // Here and not with the header, which is asked for again after every follow.
  if (Number(query.current) === 1) visitHome(id, user.id)
  const notes = moodsOf(id, user.id).map((mood) => moodView(mood, user.id))
  return page(notes, query)
})

answer(api.oneInfo, ({ user, query }) => moodView(moodFor(user.id, query.id), user.id))

answer(api.publishNotes, ({ user, body }) => void publishMood(user.id, body))

answer(api.likeNotes, ({ user, body }) => toggleLike(user.id, body.id))

answer(api.topNotes, ({ user, body }) => {
  const mood = ownMood(user.id, body.id)
  mood.isPinned = !mood.isPinned
})

answer(api.editNotes, ({ user, body }) => {
  ownMood(user.id, body.id).visibility = body.visibility
})

answer(api.delNotes, ({ user, body }) => removeMood(user.id, body.id))

answer(api.connectUser, ({ user, body }) => toggleFollow(user.id, body.uid))

answer(api.followsList, ({ user, query }) => page(followRows(followedBy(user.id), user.id), query))

answer(api.befollowsList, ({ user, query }) =>
  page(followRows(followersOf(user.id), user.id), query),
)

answer(api.likeList, ({ user, query }) =>
  daysBefore(query.likeDate, likesReceivedBy(user.id)).map(({ day, records }) => ({
    likeDate: day,
    items: records.map(({ userId, at, mood }) => ({
      ...rowOf(userId, user.id),
      likeUserId: userId,
      createTime: timeText(at),
      content: mood.content,
      attachments: mediaView(mood),
    })),
  })),
)

answer(api.lookList, ({ user, query }) =>
  daysBefore(query.lookDate, visitsTo(user.id)).map(({ day, records }) => ({
    lookDate: day,
    items: records.map(({ visitorId, at, homeViews, chatViews }) => ({
      ...rowOf(visitorId, user.id),
      lookUid: visitorId,
      count1: homeViews,
      count2: chatViews,
      latestLookTime: timeText(at),
    })),
  })),
)

answer(api.delLookUser, ({ user, body }) => forgetVisitor(user.id, body.lookUid))
