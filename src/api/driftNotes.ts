/** Drift notes and their chats, mood notes and who follows them, and the paid rights. */
import { get, post, postOnce } from './endpoint'
import type { Flag, Numeric, PageQuery, PageResult, Sex, UsageEvent, Visibility } from './model'

/** Coach booking, drift notes, partner matching. */
export type RightCode = 'sorvek_user' | 'dong_dong' | 'pair_link'

/** The offer of a paid right, and whether the user holds it. */
export interface UserRightInfo {
  /** Yuan a month. */
  androidPrice: Numeric
  /** Yuan a month. */
  iosPrice: Numeric
  /** Its product in Apple's store. */
  iosProductId: string
  /** The user holds it. */
  binding: boolean
  /** "yyyy-mm-dd hh:MM:ss" */
  endTime: string
  items: { icon: string; name: string; remark: string }[]
}

/** What inviting friends brings: days of the coach-booking right. */
export interface RightInviteInfo {
  inviteCode: string
  /** For each friend. */
  rewards: number
  /** So far. */
  totalRewards: number
}

/** Whose notes the user wants to receive. */
export interface DriftNoteFilter {
  /** From 18. */
  ageMin: number
  /** Up to 50. */
  ageMax: number
  /** "1" men, "2" women, empty for both. Sent as text, read as either. */
  sex: Numeric
  /** Empty for everywhere. */
  cityCode: string
}

/** What a user throws into the pool. At least a text, a picture or a voice clip. */
export interface DriftNoteSend {
  txtMsg: string
  imgMsg: string
  audioMsg: string | null
  /** Milliseconds. */
  audioDuration: number | null
  cityCode: string
  /** Also publish it as a mood note. */
  pushMoodNote: boolean
}

/** A picked-up note, or an answered one, and the chat that grew from it. */
export interface DriftNoteChat {
  /** The take id: names this pair of users and its note in every other call. */
  id: string
  /** The chat's group, empty until `ddGroup` makes it. */
  groupChat: string
  userId: string
  otherUserId: string
  userName: string
  userAvatar: string
  /** "user_on_line" while the other side is online. */
  userLine: string
  lastActiveTime: string
  /** Empty before the first message. */
  latestChatTime: string
  read: boolean
  /** A summary of the latest message; without it, the message itself. */
  txt?: string
  txtMsg?: string
  imgMsg?: string
  audioMsg?: string
  videoMsg?: string
}

/** The message just sent in a drift-note chat. Fields of other kinds are empty text. */
export interface DriftNoteSync {
  txtMsg: string
  imgMsg: string
  audioMsg: string
  audioDuration: Numeric
  videoMsg: string
  videoDuration: Numeric
  cityCode: string
  groupChat: string
  takeId: string
}

/** True: today's free notes are used up, and nothing was done. */
export interface DriftNoteLimit {
  needRight: boolean
}

export interface MoodNoteMedium {
  /** Once published. A quoted voice plays by it. */
  id?: string
  url: string
  /** 0 a picture, 1 a video, 2 a voice clip. The first two may travel as text. */
  mediaType: 0 | 1 | 2 | '0' | '1'
  /** Of a voice clip, in milliseconds. */
  duration?: number
  /** The note that it belongs to, once published. */
  noteId?: string
}

export interface MoodNote {
  id: string
  userId: string
  content: string
  medium: MoodNoteMedium[]
  visibility: Visibility
  /** "yyyy-mm-dd hh:MM:ss" */
  createTime: string
  isPinned: boolean
  /** By the signed-in user. */
  isLike: boolean
  likesCount: number
}

/** The head of somebody's drift-note homepage. */
export interface DriftHomeInfo {
  userName: string
  userAvatar: string
  /** Null, and the texts empty, for what the user hasn't told. */
  age: number | null
  sex: Sex | null
  city: string
  starSign: string
  /** The signed-in user follows this one. */
  follows: boolean
  followsCount: number
  beFollowsCount: number
  beLikesCount: number
  beLookCount: number
}

export interface MoodNoteLike {
  likeUserId: string
  name: string
  avatar: string
  createTime: string
  takeId: string
  /** Of the note that was liked. */
  content: string
  attachments: MoodNoteMedium[]
}

export interface DriftFollow {
  userId: string
  name: string
  avatar: string
  /** 0 one follows the other, above 0 both do. */
  status: number
  takeId: string
}

export interface DriftVisitor {
  lookUid: string
  name: string
  avatar: string
  /** Shown as "次动态". */
  count1: number
  /** Shown as "次消息". */
  count2: number
  latestLookTime: string
  takeId: string
}

/** What a paid right costs and brings, and whether the user holds it. */
export const vipInfo = get<{ code: RightCode }, UserRightInfo>('/qen-user/v2/api/user/right/info')

/** Orders a month of a right. Both prices are the one of the user's platform. */
export const vipOrder = post<
  { rightsCode: RightCode; price: Numeric; originalPrice: Numeric },
  { orderNumber: string }
>('/qen-user/v2/api/user/right/order')

/** The user's own invitation code. */
export const inviteCode = post<{ code: RightCode }, RightInviteInfo>(
  '/qen-user/v2/api/user/right/invite/code',
  { reads: true },
)

/** Redeems a friend's invitation code for three days of coach booking. */
export const checkInviteCode = postOnce<{ code: string }, void>(
  '/qen-user/v2/api/user/right/invite/code/check',
)

/** Whose notes the user receives. */
export const getFilter = get<object, DriftNoteFilter & { province: string; city: string }>(
  '/qen-user/v2/api/dong_dong/filter',
)

/** Chooses whose notes to receive. */
export const updFilter = post<DriftNoteFilter, void>('/qen-user/v2/api/dong_dong/filter')

/** The user's drift-note chats. */
export const getList = get<PageQuery, PageResult<DriftNoteChat>>('/qen-user/v2/api/dong_dong/list')

/** Throws a note into the pool. */
export const sendMsg = postOnce<DriftNoteSend, DriftNoteLimit>('/qen-user/v2/api/dong_dong/send')

/** Picks a note from the pool. Without `item` there was none. */
export const takeMsg = postOnce<object, DriftNoteLimit & { item?: DriftNoteChat }>(
  '/qen-user/v2/api/dong_dong/take',
)

/** Opens the chat about a note, given its take id. */
export const ddGroup = post<{ id: string }, { groupChat: string; userId: string }>(
  '/qen-user/v2/api/dong_dong/chat/group',
)

/** Marks a drift-note chat as read. */
export const ddRead = get<{ takeId: string }, void>('/qen-user/v2/api/dong_dong/chat/read', {
  writes: true,
})

/** Reports the message just sent, so that the list of chats can show it. */
export const ddlatestMsg = post<DriftNoteSync, DriftNoteLimit>(
  '/qen-user/v2/api/dong_dong/latest/chat/sync',
)

export interface DriftNoteInfo {
  /** The user holds the drift-note right. */
  dongRights: boolean
  /** So many notes drift for the user to pick up. */
  num: number
  /** So many has the user thrown today. */
  thrownToday?: number
}

export const ddInfo = get<object, DriftNoteInfo>('/qen-user/v2/api/dong_dong')

/** Takes a chat off the list, given its take id. */
export const ddDel = post<{ id: string }, void>('/qen-user/v2/api/dong_dong/hide')

/** Whether the user has earned extra notes by a community post (1). */
export const getDiaryAward = get<object, { status: Flag }>('/qen-user/v2/api/dong_dong/diary_award')

/** Reports what is used around drift notes. */
export const ddEvent = post<UsageEvent, void>('/qen-report/data-collect/dong_dong/event')

/** Publishes a mood note: a text, media or both. */
export const publishNotes = postOnce<Pick<MoodNote, 'content' | 'medium' | 'visibility'>, void>(
  '/qen-user/v2/api/mood_notes/publish',
)

/** Pins a mood note to the top of the homepage, or unpins it. */
export const topNotes = postOnce<{ id: string }, void>('/qen-user/v2/api/mood_notes/pin')

/** Likes a mood note, or takes the like back. */
export const likeNotes = postOnce<{ id: string }, void>('/qen-user/v2/api/mood_notes/like')

/** Deletes a mood note. */
export const delNotes = postOnce<{ id: string }, void>('/qen-user/v2/api/mood_notes/del')

/** Chooses who sees a mood note. */
export const editNotes = post<{ id: string; visibility: Visibility }, void>(
  '/qen-user/v2/api/mood_notes/visibility',
)

/** Whose drift-note homepage this is, with its counts. */
export const ownInfo = get<{ uid: string }, DriftHomeInfo>('/qen-user/v2/api/mood_notes/own/show')

/** Somebody's mood notes. */
export const otherList = get<PageQuery & { uid: string }, PageResult<MoodNote>>(
  '/qen-user/v2/api/mood_notes/page',
)

/** A single mood note. */
export const oneInfo = get<{ id: string }, MoodNote>('/qen-user/v2/api/mood_notes')

/** Likes that the user's notes received, newest day first. `likeDate`: the last day shown. */
export const likeList = get<{ likeDate: string }, { likeDate: string; items: MoodNoteLike[] }[]>(
  '/qen-user/v2/api/mood_notes/like/list',
)

/** Follows somebody's mood notes, or stops following. */
export const connectUser = postOnce<{ uid: string }, void>('/qen-user/v2/api/user/connection')

/** Who follows the user's mood notes. */
export const befollowsList = get<PageQuery, PageResult<DriftFollow>>(
  '/qen-user/v2/api/user/connection/be_follows/list',
)

/** Whose mood notes the user follows. */
export const followsList = get<PageQuery, PageResult<DriftFollow>>(
  '/qen-user/v2/api/user/connection/follows/list',
)

/** Visitors of the user's homepage, newest day first. `lookDate`: the last day shown. */
export const lookList = get<{ lookDate: string }, { lookDate: string; items: DriftVisitor[] }[]>(
  '/qen-user/v2/api/user/look',
)

/** Leaves a visit on somebody's drift-note homepage. */
export const lookUser = post<object, void>('/qen-user/v2/api/user/look')

/** Forgets all visits of one visitor. */
export const delLookUser = post<{ lookUid: string }, void>('/qen-user/v2/api/user/look/del')

/** Reports that a page was seen. */
export { makePoint } from './account'
