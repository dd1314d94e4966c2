import type {
  LiveBlockEntry,
  LiveCourseInfo,
  LiveCourseItem,
  LiveMember,
  LiveRoomState,
} from '../../../src/api/live'
import { streamOf } from '../../streams'
import { isFollowing } from '../community/follows'
import { exists, personWith } from '../community/people'
import { timeText } from '../state'
import { isOnAir, statusCodes, type LiveClass } from './classes'
import { speakerOf } from './gifts'
import { levelNames } from './programme'

const flag = (isSo: boolean) => (isSo ? 1 : 0)
const coverOf = ({ subject }: LiveClass) =>
  `/files/world/courses/${subject.sport}-live-${subject.clip}.jpg`

export function itemOf(live: LiveClass, userId: string): LiveCourseItem {
  const { subject, coach } = live
  return {
    liveId: live.id,
    groupId: live.groupId,
    status: statusCodes[live.status],
    liveUrl: isOnAir(live) ? streamOf(subject.clip) : '',
    playback: live.status === 'closed' ? `/files/world/clips/${subject.clip}.mp4` : '',
    isAppoint: flag(live.takesReservations),
    isAppointed: flag(live.reservedBy.has(userId)),
    cover: coverOf(live),
    theme: subject.theme,
    liveCourseDuration: subject.minutes,
    liveCourseLevel: levelNames[subject.level],
    liveCourseName: subject.course,
    estimateTime: timeText(live.startsAt),
    coachUserId: coach.id,
    coachUserAvatar: coach.avatar,
    liveName: `${coach.name}的直播间`,
    introduction: subject.introduction,
  }
}

export const stateOf = (live: LiveClass, userId: string): LiveRoomState => ({
  status: statusCodes[live.status],
  isFollow: flag(isFollowing(userId, live.coach.id)),
})

export function courseOf(live: LiveClass, userId: string): LiveCourseInfo {
  const { course, level, minutes, kcal, gear, introduction } = live.subject
  return {
    courseName: course,
    courseLevel: level,
    courseLevelDesc: levelNames[level],
    duration: minutes,
    calorie: kcal,
    apparatusName: gear,
    introduction,
    url: coverOf(live),
    isAppointed: flag(live.reservedBy.has(userId)),
  }
}

/** Who isn't in the ranking stands behind it. */
export function memberOf(live: LiveClass, ranking: string[], userId: string): LiveMember {
  const { userNickname, userLevel } = speakerOf(userId)
  return {
    rankNumber: ranking.indexOf(userId) + 1 || ranking.length + 1,
    totalEuro: live.given.get(userId) ?? 0,
    userAvatar: personWith(userId).avatar,
    userNickname,
    userLevel,
  }
}

/** The latest first. */
export const blockEntriesOf = (userIds: Set<string>) =>
  [...userIds]
    .filter(exists)
    .map(personWith)
    .map(({ id, name, avatar }): LiveBlockEntry => ({
      userId: id,
      userNickname: name,
      userAvatar: avatar,
    }))
    .reverse()
