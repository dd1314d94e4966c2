import type { CircleInfo } from './circle'
import { get, post, postOnce } from './endpoint'
import type { Numeric, PageQuery, PageResult, Role, Sex, Visibility } from './model'
import type { ProjectType, SportPost } from './sport'

/** What a post shows: `circle` a shared one, `course` a finished training course. */
export const postCategory = { pictures: 0, video: 1, workout: 2, circle: 3, course: 4 } as const
export type DiaryCategory = (typeof postCategory)[keyof typeof postCategory]

/** A post. */
export interface DiaryPost {
  id: string
  category: DiaryCategory
  content: string
  /** The pictures, or the one video. */
  list: string[]
  /** A still of the video, or the map of the workout. */
  imgPreview?: string | null
  motionData?: PostWorkout | null
  /** The finished training course. */
  recordId?: string
  /** The author. In the posts of a circle it is `userId`. */
  issuedId: string
  userId?: string
  userName: string
  avatar: string
  appRole: Role
  cityCode: string
  /** The city whose prices a coach asks. */
  priceCityCode?: string
  /** Where it was written: the city, and the place by name. */
  cityName: string
  publisherAddress: string
  /** "2026-01-31 08:30:00". */
  releaseTime: string
  likeNum: number
  isLike: boolean
  commentNum: number
  /** The user follows the author. */
  isFollower: boolean
  isOwn?: boolean
  isPinned?: boolean
  visibility?: Visibility
  isCollected?: boolean
  collectNum?: number
}

/** The workout that a post shows. */
export interface PostWorkout {
  recordId: string
  projectType: ProjectType
  /** In km. */
  sportDistance: Numeric
  /** The pace of a run, km/h of a ride. */
  sportSpeed: Numeric
  /** Steps. */
  sportStep: Numeric
  spendTime: string
  kcal: Numeric
}

/** Where a post comes from. Empty texts without a place. */
interface PostPlace {
  cityCode: string
  cityName: string
  latitude: Numeric
  longitude: Numeric
  publisherAddress: string
}

export interface NewPost extends PostPlace {
  category: 0 | 1 | 2
  content: string
  /** The pictures, or the one video. */
  list: string[]
}

/** A comment under a post, or a reply under a comment. */
export interface PostComment {
  id: string
  /** The comment that began the thread; its own id on that one. */
  mainCommentId: string
  /** The writer. */
  userId: string
  userName: string
  avatar: string
  appRole: Role
  cityCode: string
  priceCityCode?: string
  /** The writer is the post's author. */
  isAuthor: boolean
  /** The post's author. */
  userItemId: string
  content: string
  commentDate: string
  isLike: boolean
  likeNum: number
}

/** A comment with all of its replies, the oldest first. */
export interface CommentThread extends PostComment {
  childrenList: PostComment[]
  totalNum: number
}

/** `total` counts the threads, `commentSize` their replies too. */
export interface CommentPage extends PageResult<CommentThread> {
  commentSize: number
}

/** Between the user and somebody: 1 neither follows, 2 only the other, 3 both, 4 only the user. */
export type FollowState = 1 | 2 | 3 | 4

/** A comment on a post, or an answer to a comment. */
export type NewComment =
  | { diaryId: string; isParent: 0; content: string }
  | {
      diaryId: string
      isParent: 1
      content: string
      /** The comment answered. */
      commentedItemId: string
      /** The comment that began the thread. */
      mainCommentId: string
    }

/**
 * What is reported: 1 anything, 2 an online lesson, 4 a live class, 5 a post, 7 a chat, 8 a partner
 * for sport, 9 a user or coach. Lesson orders are reported by their own kinds.
 */
export type ReportTargetType = Numeric

export interface InformReport {
  /** What is reported, by its id. Empty for anything. */
  serviceId: string
  type: ReportTargetType
  /** The chosen causes, joined by ",". */
  cause: string
  content: string
  /** Pictures, joined by ",". */
  imgUrls: string
}

/** What was searched for: 1 coaches, 3 training actions, 9 users. */
export type SearchKind = 1 | 3 | 9

/** A user or coach found by name. */
export interface FoundUser {
  id: string
  issuedId?: string
  name: string
  avatar: string
  appRole: Role
  remark?: string
  personalProfile?: string
  provinceName?: string
  cityName?: string
  priceCityCode?: string
}

/** Someone whom the user follows, above the posts. */
export interface FollowedAuthor {
  id: string
  issuedId: string
  userId: string
  name: string
  avatar: string
  appRole: Role
  cityCode: string
  priceCityCode?: string
  /** 0: there are posts that the user hasn't seen. */
  hasReadAll: number
}

/** A user's homepage. */
export interface PersonalHomepage {
  id: string
  userId: string
  userName: string
  userNickName: string
  /** The name that the viewer gave this user. */
  userAliasName?: string | null
  avatar: string
  cover: string | null
  sex: Sex | null
  age: number | null
  province: string
  city: string
  starSign: string
  level: string
  introduce: string
  /** How many the user follows, is followed by, and is liked by. */
  follower: number
  fans: number
  like: number
  isFollower: boolean
  isOwn: boolean
  /** The viewer doesn't want to see this user's posts. */
  blocking: boolean
  /** On the own page the memberships: booking coaches, drift notes, partner matching. */
  sorvekUserRight?: boolean
  dongDongRight?: boolean
  pairLinkRight?: boolean
}

/** What a shared card is about, which has its own words. */
export const shareScript = { action: 2, invitation: 3, post: 5, circle: 7 } as const
export type ShareScriptCategory = (typeof shareScript)[keyof typeof shareScript]

export interface ShareScript {
  content?: string | null
}

interface FeedQuery extends PageQuery {
  /** 0 all, 1 followed authors, 2 the user's city, 3 circles. */
  type: 0 | 1 | 2 | 3
  /** A circle category. */
  groupId: string
  cityCode: string
}

/** `type`: 1 does it, 2 takes it back. */
interface Reaction {
  category: 0 | 1
  type: 1 | 2
  diaryId: string
}

/** The causes to choose from in a report. */
export const informCauseList = get<{ type: ReportTargetType }, string[]>(
  '/qen-message/api/informCause/listByType',
)

/** Reports something to the platform. */
export const informSave = postOnce<InformReport, void>('/qen-message/api/inform/save')

/** What the user has searched for. */
export const searchList = get<{ type: SearchKind }, { historyKey: string }[] | null>(
  '/qen-user/userSearch/searchList',
)

/** Remembers a search. */
export const addSearch = post<{ type: SearchKind; word: string }, void>(
  '/qen-user/userSearch/addSearch',
)

/** Forgets all searches of a kind. */
export const delSearch = post<{ type: SearchKind }, void>('/qen-user/userSearch/delete')

/** Users and coaches by name. */
export const searchByName = get<PageQuery & { name: string }, PageResult<FoundUser>>(
  '/qen-user/user/searchByName',
)

/** The posts of the community. */
export const diarySquareList = get<FeedQuery, PageResult<DiaryPost>>(
  '/qen-community/api/diary/square',
)

/** The square's videos. Page 1 begins with `diaryId`, a later page holds what follows it. */
export const squareVideoList = get<
  PageQuery & { diaryId: string; type: string },
  PageResult<DiaryPost & { path: string }>
>('/qen-community/api/diary/squareVideoList')

/** The videos of a homepage from the post `id` on: another user's (`type` 1) or the own (2). */
export const homePageVideoList = get<
  { id: string; type: 1 | 2; count: number; personId: string },
  DiaryPost[]
>('/qen-community/api/diary/homePageVideoList')

/** The circles of the community. */
export const diaryqList = get<FeedQuery, PageResult<CircleInfo>>('/qen-community/dazi/list')

/** The posts of a circle. */
export const diaryDati = get<PageQuery & { daziId: string }, PageResult<DiaryPost>>(
  '/qen-community/dazi/diary/list',
)

/** Whom the user follows, and how many they are. */
export const communityShowFollowersList = get<
  object,
  { count: number; followerList: FollowedAuthor[] | null }
>('/qen-community/api/follower/communityShowFollowers')

/** Likes a post (`category` 1) or a comment (0, with its id as `diaryId`). */
export const likeInsert = get<Reaction, void>('/qen-community/api/like/insert', { writes: true })

/** Collects a post. */
export const collectionsaveOrDelete = get<Reaction & { category: 1 }, void>(
  '/qen-community/api/diary-collection/saveOrDelete',
  { writes: true },
)

/** One post. */
export const diaryDetail = get<{ id: string }, DiaryPost>('/qen-community/api/diary/detail')

/** Who likes a post. */
export const queryByDiaryId = get<{ diaryId: string }, { avatar: string }[]>(
  '/qen-community/api/like/queryByDiaryId',
)

/** Whether the user follows someone. */
export const isfollowerSave = get<{ beFollowersId: string }, boolean>(
  '/qen-community/api/follower/detail',
)

/** Follows someone, or ends it. */
export const followerSave = postOnce<
  {
    beFollowersId: string
    /** The user. */
    followersId?: string
  },
  void
>('/qen-community/api/follower/save')

/** Deletes a post of the user. */
export const diaryRemove = postOnce<{ id: string }, void>('/qen-community/api/diary/remove')

/** Publishes a post. */
export const diarySave = postOnce<NewPost | SportPost, void>('/qen-community/api/diary/save')

/** Comments on a post, or answers a comment. */
export const commentSave = postOnce<NewComment, void>('/qen-community/api/comment/save')

/** The comments on a post, the newest first. */
export const commentList = get<PageQuery & { diaryId: string }, CommentPage>(
  '/qen-community/api/comment/diaryId',
)

/** Deletes a comment. */
export const removeOne = postOnce<{ id: string }, void>('/qen-community/api/comment/remove/one')

/** A user's homepage. With `readAll` 1 the user's posts count as seen. */
export const personalInfo = get<{ personId: string; readAll?: 1 }, PersonalHomepage>(
  '/qen-community/api/diary/personal-homepage',
)

/** The posts of one author. */
export const diaryList = get<PageQuery & { issuedId: string }, PageResult<DiaryPost>>(
  '/qen-community/api/diary/list',
)

/** 0 while no live class is on air. */
export const getLiveStreamingApi = get<object, number>('/qen-live/api/live/LiveStreaming')

/** What a shared card says. */
export const shareList = get<{ scriptCategory: ShareScriptCategory; type: 1 }, ShareScript>(
  '/qen-basic-resource/api/share-scripts/list',
)

/** Hides someone's posts from the user. They aren't told. */
export const blockingSave = post<{ blockUser: string }, void>(
  '/qen-community/api/diary/user/blocking',
)

/** Shows someone's posts again. */
export { blockDel as blockingDel } from './mineSettings'

/** Puts a post on top of the user's homepage, or takes it down from there. */
export const diaryPin = postOnce<{ id: string }, void>('/qen-community/v2/api/diary/pin')

/** Chooses who sees a post. */
export const diaryVisibility = post<{ id: string; visibility: Visibility }, void>(
  '/qen-community/v2/api/diary/visibility',
)

/** Reports that a tab or page was seen. */
export { markingPoints } from './mineSettings'
