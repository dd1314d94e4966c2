import type { DiaryPost } from './community'
import { get, post, postOnce } from './endpoint'
import type { Numeric, PageQuery, PageResult, Role } from './model'

export interface CircleCategory {
  id: string
  title: string
  /** The cover of a circle without pictures. */
  defaultImg: string
}

/** What opens someone's homepage. */
interface Person {
  userId: string
  avatar: string
  appRole: Role
  cityCode: string
  priceCityCode?: string
}

export interface CircleMember extends Person {
  nickName: string
  /** The same, as the chat reads it. */
  name: string
  /** The circle is theirs. */
  owner?: boolean
}

/** What the owner of a circle decides. */
export interface CircleForm {
  /** The title, at most 20 characters. */
  subject: string
  description: string
  /** How many may join, 1 to 200. */
  membersNumber: Numeric
  /** The category. */
  groupId: string
  address: string
  /** Of the district. */
  cityCode: string
  latitude: Numeric
  longitude: Numeric
  /** Pictures, joined by ",". */
  showImg: string
  /** 1: joining takes the code. May come as text. */
  isPrivate: Numeric
  /** The code of 4 digits. Only the owner is told. */
  cipher: string
}

/** A group of people with a shared aim. */
export interface CircleInfo extends Omit<CircleForm, 'cipher'> {
  id: string
  cipher?: string
  cityName: string
  /** Members now. */
  membersAddNumber?: number
  /** Its group in the chat. */
  groupChat: string
  /** The owner. Lists call the name `userName`. */
  userId: string
  userNickName: string
  userName?: string
  userAvatar: string
  appRole: Role
  priceCityCode?: string
  /** Above 0: the user is a member, has clocked in today, likes it. */
  isJoin: number
  isClock: number
  isLikes: number
  likesCount: number
  createTime: string
  /** Told with a single circle. */
  daziMembers?: CircleMember[]
  /** Among the user's circles, 0: the user founded it. */
  memberRole?: number
}

/** A place in the month's ranking of clock-ins. */
export interface CircleClockEntry extends Person {
  name: string
  count: number
}

/** An announcement of the owner. */
export interface CircleActivity {
  id: string
  /** At most 100 characters. */
  content: string
  createTime: string
  /** The user may change and delete it. */
  own: boolean
}

interface CircleId {
  daziId: string
}

/** What circles can be about. */
export const getDaziGroup = get<object, CircleCategory[]>('/qen-community/dazi/group/all')

/** Founds a circle. */
export const addDazi = postOnce<CircleForm, void>('/qen-community/dazi/save')

/** Changes a circle. */
export const upd = post<CircleForm & { id: string }, void>('/qen-community/dazi/upd')

/** One circle with its members. Refused when it no longer exists. */
export const getDaziMes = get<{ id: string }, CircleInfo>('/qen-community/dazi/one')

/** The members of a circle. */
export const getDaziList = get<CircleId, CircleMember[]>('/qen-community/dazi/member/list')

/** Gives a circle to another member. */
export const transfer = postOnce<CircleId & { recipientId: string }, boolean>(
  '/qen-community/dazi/transfer',
)

/** Joins a circle, a private one by its code. */
export const joinDazi = postOnce<CircleId & { cipher: string }, boolean>('/qen-community/dazi/join')

/** Leaves a circle. */
export const outDazi = postOnce<CircleId, void>('/qen-community/dazi/out')

/** Removes members from a circle. */
export const removeDazi = post<CircleId & { userIds: string[] }, void>(
  '/qen-community/dazi/remove/member',
)

/** Ends a circle for all. */
export const dissolutionDazi = postOnce<CircleId, void>('/qen-community/dazi/dissolution')

/** Shares a circle as a post of the user. */
export const diaryDazi = postOnce<CircleId, DiaryPost>('/qen-community/dazi/write/diary')

/** Likes a circle, or takes it back. */
export const dazilikes = postOnce<CircleId, void>('/qen-community/dazi/likes')

/** Clocks in for today. */
export const daziclock = postOnce<CircleId, boolean>('/qen-community/dazi/clock')

/** Who clocked in most. `type` 2: this month. */
export const clocklist = get<CircleId & { type: 2 }, CircleClockEntry[]>(
  '/qen-community/dazi/clock/list',
)

/** The circles that the user founded or joined. */
export const getDaziMyList = get<PageQuery, PageResult<CircleInfo>>('/qen-community/dazi/my/page')

/** Counts that the user shared a circle in WeChat. */
export const communityShare = post<CircleId & { shareType: 'wx_friends' | 'wx_moments' }, void>(
  '/qen-community/dazi/share',
)

/** Announces something in a circle. */
export const addActivity = postOnce<CircleId & { content: string }, void>(
  '/qen-community/dazi/activity',
)

/** Changes an announcement. */
export const updActivity = post<{ id: string; content: string }, void>(
  '/qen-community/dazi/activity/upd',
)

/** Deletes an announcement. */
export const delActivity = postOnce<{ id: string }, void>('/qen-community/dazi/activity/del')

/** The announcements in a circle, newest first. */
export const activityList = get<PageQuery & CircleId, PageResult<CircleActivity>>(
  '/qen-community/dazi/activity/page',
)
