/** The message centre: notices, likes, fans and comments received, and the names of chats. */
import {
  get,
  getOnce,
  post,
  postOnce,
  type Contract,
  type EndpointInfo,
  type RequestOptions,
} from './endpoint'
import type { Flag, Numeric, PageQuery, PageResult, Role } from './model'

/** 1100 service, 1200 system, 1300 account, 1400 trade and logistics. The backend may add others. */
export type NoticeCategory = number

/** What a notice is about, and so where it leads. */
export type NoticeType = number

export interface NoticeCategoryItem {
  id: string
  category: NoticeCategory
  name: string
  /** The latest notice in a few words. Without them the row isn't shown. */
  shortContent: string
  createTime: string
  unReadCount: number
  /** The icon of a category that the app has none for. */
  src?: string
}

/** A like received or a new fan. */
export interface SocialNotice {
  id: string
  createTime: string
  isRead: boolean
  /** Of the other user. */
  appRole: Role
  /** A `SocialNoticeContent` as JSON text. */
  content: string
}

export interface SocialNoticeContent {
  user: {
    id: string
    nikeName: string
    avatar: string
    /** Of a fan: 1 follow, 2 follow back, 3 friends who may chat, 4 followed. */
    isFollower?: 1 | 2 | 3 | 4
    /** Of a coach. */
    coachPhone?: string
  }
  content: { text: string; content?: { imgUrl: string } }
  /** The liked post's kind, 1 for a video, and its id. */
  dynamicCategory?: number
  serviceTag?: string
}

export interface NoticeContent {
  type: NoticeType
  text: string
  /** A card. With type 83, its `description` is a `ClassConfirmInfo` as JSON text. */
  content?: { imgUrl?: string; title?: string; description?: string }
}

export interface NoticeRecord {
  id: string
  title?: string
  time: string
  /** The id of what the notice is about: an order, a coach, a post … */
  serviceTag: string
  /** "JUMP": a tap leads on. */
  eventType?: string
  content: NoticeContent
  /** `reportDate`: the week of a weekly report. */
  extraData?: { reportDate?: string }
}

/** The time and place that a coach proposes for a lesson. */
export interface ClassConfirmInfo {
  coachId: string
  address: string
  time: string
}

export interface ServiceNotice {
  title: string
  createUserName: string
  createTime: string
  /** HTML in UTF-8, as Base64. */
  content: string
}

export interface RefusedPostInfo {
  content: string
  imgPreview: string
  refuseLabel: string[]
  refuseDescription: string
}

export interface MessageUnreadCounts {
  totalFavorCount: number
  totalCommentCount: number
  totalFansCount: number
}

/** A comment on the user's post, or a reply to a comment of theirs. */
export interface ReceivedComment {
  id: string
  diaryId: string
  /** The post's kind, 1 for a video. */
  category: number
  /** The comment that began the thread. */
  mainCommentId: string
  /** 0: on the post itself. */
  isParent: number
  userId: string
  userName: string
  userAvatar: string
  appRole: Role
  content: string
  commentDate: string
  /** The post's picture. */
  imgPreview: string
  /** By the signed-in user. */
  isLike: Flag
}

/** What the backend knows of a conversation, private ones included. */
export interface ChatGroupInfo {
  /** The conversation's target id. */
  chatGroup: string
  name: string
  avatar: string
  memberCount: number
}

/** A coach's request: 6 to become the user's coach, 83 for a lesson's time and place. */
export type CoachRequestType = 6 | 83

/** What the message centre lists, by the category asked for. */
interface UserMessages {
  1000: NoticeCategoryItem
  3000: SocialNotice
  5000: SocialNotice
}

type MessageCategory = keyof UserMessages

/** The latest notice of each category (1000), the likes received (3000) or the new fans (5000). */
export const userMessageList = get('/qen-message/userMessage/list') as EndpointInfo &
  Contract<
    PageQuery & { category: MessageCategory },
    undefined,
    PageResult<UserMessages[MessageCategory]>
  > &
  (<Category extends MessageCategory>(
    options: RequestOptions & { params: PageQuery & { category: Category } },
  ) => Promise<PageResult<UserMessages[Category]>>)

/** The notices of one category. */
export const categoryMessagelist = get<PageQuery & { category: Numeric }, PageResult<NoticeRecord>>(
  '/qen-message/userMessage/categoryMessagelist',
)

/** Marks every notice as read. */
export const userMessageReadAll = post<object, void>('/qen-message/userMessage/readAll')

/** Marks the notices of one category as read. */
export const userMessageReadbatch = post<{ category: Numeric }, void>(
  '/qen-message/userMessage/batch/read',
)

/** Marks one notice as read. */
export const userMessageRead = post<{ id: string }, void>('/qen-message/userMessage/read')

/** Takes a category off the message tab until its next notice. */
export const noticeClear = post<{ category: number }, void>('/qen-message/userMessage/clear')

/** Marks all new fans as seen. */
export const fansRead = post<object, void>('/qen-message/userMessage/read-fans')

/** A service notice in full. */
export const noticeDetails = get<{ id: string }, ServiceNotice>('/qen-message/api/notice/details')

/** How many likes, comments and fans are new. */
export const countTitleUnReadCnt = get<{ plateform: 'Android' | 'iOS' }, MessageUnreadCounts>(
  '/qen-message/userMessage/countTitleUnReadCnt',
)

/** The comments received until `limitTime`, so that new ones don't shift the pages. */
export const commentList = get<PageQuery & { limitTime: string }, PageResult<ReceivedComment>>(
  '/qen-community/api/comment/be-comment/list',
)

/** Marks all comments received as read. */
export const commentRead = post<object, void>('/qen-community/api/comment/be-comment/read')

/** Why a post of the user was refused. */
export const queryRefuseInfoById = get<{ id: string }, RefusedPostInfo>(
  '/qen-community/api/diary/queryRefuseInfoById',
)

/** 0 not yet, 1 agreed, 2 refused. */
export type CoachConfirmStatus = 0 | 1 | 2

/** How the user answered a coach's request. */
export const confirmStatusCoach = get<{ coachId: string; messageId: string }, CoachConfirmStatus>(
  '/qen-coach/api/student/confirmStatus',
)

/** Agrees to a coach's request. `extraId`: the notice's `serviceTag`. */
export const confirmCoach = getOnce<
  { coachId: string; messageId: string; messageType: CoachRequestType; extraId: string },
  void
>('/qen-coach/api/student/user/confirm')

/** Refuses a coach's request. Its last two fields go with a lesson's time and place only. */
export const refuseCoach = postOnce<
  { coachId: string; messageId: string; messageType?: 83; extraId?: string },
  void
>('/qen-coach/api/student/refuseCoach')

/** Names, pictures and sizes of the conversations with these target ids. */
export const groupList = post<string[], ChatGroupInfo[]>('/qen-community/dazi/chat/group/list', {
  reads: true,
})

/** The groups of drift-note chats that no longer exist. */
export const disbandedList = get<object, string[]>(
  '/qen-user/v2/api/dong_dong/disbanded/chat/group/list',
)

/** What somebody calls the signed-in user; empty when they chose no name. */
export const getNickname = get<{ uid?: string }, string | null>(
  '/qen-user/v2/api/user/other/user/nickname/for_me',
)

/** What the signed-in user is called in a group. */
export const getGroupname = get<object, string | null>(
  '/qen-user/v2/api/user/chat_group/user/nickname/for_me',
)

/** Reports that a tab was opened. */
export { markingPoints } from './mineSettings'
