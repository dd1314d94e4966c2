/** Live classes: the programme, the room with its chat and gifts, and who keeps order there. */
import { get, getOnce, post, postOnce } from './endpoint'
import type { Flag, PageResult } from './model'

/** A live class. It travels from page to page as a query, so there all of it is text. */
export interface LiveCourseItem {
  liveId: string
  /** The stream. */
  liveUrl: string
  /** The recording. */
  playback: string
  /** 1 to come, 3 the coach is away, 4 closed. In the day's list all but 1 are over. */
  status: number
  /** It takes reservations. */
  isAppoint: Flag
  /** The user has reserved it. */
  isAppointed: Flag
  cover: string
  theme: string
  /** In minutes. */
  liveCourseDuration: number
  liveCourseLevel: string
  liveCourseName: string
  /** The planned start. */
  estimateTime: string
  coachUserId: string
  coachUserAvatar: string
  /** The name beside the coach's picture. */
  liveName: string
  introduction: string
  /** The room's chat. */
  groupId: string
  /** The user follows the coach. Not part of the list: `liveInfo` tells. */
  isFollow?: Flag | boolean
}

export interface LiveRoomState {
  /** 3 the coach is away, 4 closed. */
  status: number
  /** The user follows the coach. */
  isFollow: Flag | boolean
}

/** What is taught in a live class. */
export interface LiveCourseInfo {
  courseName: string
  courseLevel: number
  courseLevelDesc: string
  /** In minutes. */
  duration: number
  /** In kcal. */
  calorie: number
  /** The equipment it needs. */
  apparatusName: string
  introduction: string
  /** Its picture. */
  url: string
  /** The user has reserved the class. */
  isAppointed?: Flag | boolean
}

/** Somebody in the audience, ranked by the coins they gave. */
export interface LiveMember {
  rankNumber: number
  totalEuro: number
  userAvatar: string
  userLevel: number
  userNickname: string
}

export interface LiveGift {
  id: string
  name: string
  coverImgUrl: string
  /** The animation that the room plays. */
  giftImgUrl: string
  /** In coins. */
  giftPrice: number
}

/** The user's coins, and the level that giving them away has earned. */
export interface RechargeLevelInfo {
  euro: number
  level: number
  /** The same as `level` at the top. */
  nextLevel: number
  /** Coins still to give for the next level. */
  difference: number
  /** The way to the next level in percent. */
  levelDifference: number
}

/** Somebody who is blocked or muted. */
export interface LiveBlockEntry {
  userId: string
  userAvatar: string
  userNickname: string
}

interface LiveId {
  liveId: string
}

/** Somebody in a room, as its administrator's tools need them. */
export interface LiveTarget extends LiveId {
  groupId: string
  userId: string
}

/** The classes on air and those of a day, "yyyy-mm-dd". */
export const getLiveList = get<
  { queryDate: string },
  { livingList: LiveCourseItem[]; list: LiveCourseItem[] }
>('/qen-live/v1/api/live/liveList')

/** Whether a class goes on and the user follows its coach. */
export const liveInfo = get<LiveId, LiveRoomState>('/qen-live/v2/api/live/live-info')

/** Reserves a class: the user is reminded before it starts. */
export const makeLive = post<LiveId, void>('/qen-live/api/subscribe/save')

/** Follows the coach of a class, or stops following. */
export const follow = postOnce<LiveId, void>('/qen-live/api/live/followCoach')

/** What a class teaches. */
export const getCourse = post<LiveId, LiveCourseInfo>('/qen-live/api/live/getCourse', {
  reads: true,
})

/** Enters a room. */
export const liveUser = post<LiveId, LiveRoomState>('/qen-live/v1/api/live/enter-room')

/** Leaves a room. */
export const leaveUser = post<LiveId, void>('/qen-live/api/live/leave')

/** The audience of a room and the user's own place in it. */
export const getPerson = get<LiveId, { page: PageResult<LiveMember>; currentUser: LiveMember }>(
  '/qen-live/api/live/group/getMembers',
)

/** Who administers a room. */
export const getAdmin = post<LiveId, { userId: string }>('/qen-live/api/live/getAdminInfo', {
  reads: true,
})

/** The gifts that can be given. */
export const getGiftList = get<object, LiveGift[]>('/qen-basic-resource/api/gift/giftList')

/** The user's coins and gift level. */
export const getUserR = get<object, RechargeLevelInfo>('/qen-live/api/recharge/info')

/** Gives a gift to the coach and pays it in coins. */
export const giveGift = getOnce<LiveId & { giftId: string }, void>('/qen-live/api/live/gift-deduct')

/** Says something in a room. The backend puts it into the chat. */
export const sendMsg = postOnce<LiveId & { groupId: string; content: string }, void>(
  '/qen-live/v1/api/live/chat',
)

/** Makes somebody an administrator of the room. */
export const setManages = post<LiveTarget, void>('/qen-live/v1/api/live/coachLive/addAdmin')

/** Puts somebody out of the room. */
export const outPerson = post<LiveTarget, void>('/qen-live/v1/api/live/group/kickout')

/** Keeps somebody out of all rooms of the coach. */
export const addBlack = post<LiveTarget, void>('/qen-live/v1/api/black/addBlack')

/** Mutes somebody in the room. */
export const disMsg = post<LiveTarget, void>('/qen-live/v1/api/live/group/disableSendMsg')

/** Whom a coach keeps out. */
export const getBlack = get<{ coachUserId: string }, PageResult<LiveBlockEntry>>(
  '/qen-live/v1/api/black/pageList',
)

/** Lets somebody into the coach's rooms again. */
export { cancelBlack } from './mineSettings'

/** Who is muted in a room. */
export const getMsg = get<LiveId, PageResult<LiveBlockEntry>>(
  '/qen-live/v1/api/live/group/forbidPageList',
)

/** Lets a muted user speak again. */
export const cancelMsg = post<LiveId & { userId: string }, void>(
  '/qen-live/v1/api/live/group/enableSendMsg',
)

/** The live classes of a coach. */
export const getLiveCoach = get<object, void>('/qen-live/live/live-center')

/** The user's signature for the rooms' chat. */
export { genSig as getUserSig } from './account'

/** Adds foods to the diet diary by an older way. */
export const foodRecipeSave = post<object, void>('/qen-health/v1/api/foodRecipe/save')
