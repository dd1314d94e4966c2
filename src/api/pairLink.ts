/** Partner matching, from the profile to the partners' space; also whom the user blocks. */
import { get, post, postOnce } from './endpoint'
import type { Flag, Numeric, PageQuery, PageResult, Sex } from './model'
import type { ProjectTypeParent, SportRecordItem } from './sport'

/** The membership of partner matching is one of the paid rights. */
export type { UserRightInfo } from './driftNotes'

/** The `tagType` of the labels among which each field of a profile chooses. */
export const profileLabelKinds = {
  sportsPreference: '1946033748257386497',
  sportsFrequency: '1946033808277876738',
  sportsLevel: '1946033853895127042',
  sportsLevelPreference: '1946034179058544642',
  sportsTarget: '1946034296150929410',
} as const
export type LabelField = keyof typeof profileLabelKinds

/** What a user tells about themselves and the partner they look for. Wishes are label ids. */
export interface PairLinkProfile {
  introduction: string
  cityCode: string
  /** 1 to 9 addresses, in the order shown. */
  showPhotoList: string[]
  /** 1 to 3 ids joined by ",". */
  sportsPreference: string
  sportsFrequency: string
  sportsLevel: string
  sportsTarget: string
  sportsLevelPreference: string
  /** "0" either, "1" a man, "2" a woman. Sent as text, read as either. */
  sexPreference: Numeric
}

/** A profile as its page shows it. */
export interface PairLinkPerson extends PairLinkProfile {
  userName: string
  sex: Sex
  age: number
  /** Centimetres. */
  height: Numeric | null
  /** Kilograms. */
  weight: Numeric | null
  city: string
  district: string
  /** Kilometres from the viewer. */
  distance: number
  starSign: string
  sportsPreferenceList: string[]
  sportsFrequencyList: string[]
  sportsLevelList: string[]
}

/** A card of the deck. */
export interface PairLinkCandidate {
  /** Of the card, not of the user. */
  id: string
  userId: string
  userName: string
  userAvatar: string
  showPhoto: string
  sex: Sex
  age: number
  city: string
  district: string
  /** Kilometres. */
  distance: number
  starSign: string
  sportsPreferenceList: string[]
}

/** How often the user may still swipe. */
export interface SwipeAllowance {
  /** Swipes left today; 0 or less: none. */
  canSwipeCount: number
  /** The user holds the right "pair_link" and swipes without a limit. */
  right: boolean
}

export interface SwipeResult extends SwipeAllowance {
  /** The new partnership, when both like each other. */
  linkId?: string
}

export interface Swipe {
  /** 1 like, 0 pass. */
  action: Flag
  /** The candidate's user id. */
  uid: string
}

/** The user's own card with its counts, and the partner if there is one. */
export interface PairLinkHomeInfo {
  id: string
  userName: string
  userAvatar: string
  age: number
  city: string
  starSign: string
  likesCount: number
  beLikesCount: number
  beLookCount: number
  unreadBeLikesCount: number
  unreadBeLookCount: number
  otherUserName?: string
  otherUserAvatar?: string
  /** Since the two became partners. */
  days?: number
}

export interface PairLinkPartner {
  /** Of the partnership. */
  id: string
  userAvatar: string
  otherUserName: string
  otherUserAvatar: string
  days: number
}

/** The other side of a like. */
export interface PairLinkSwipeEntry {
  userName: string
  userAge: number
  userSex: Sex
  city: string
  /** Kilometres. */
  distance: number
  showPhoto: string
}

export interface PairLinkVisitor {
  lookUid: string
  userName: string
  userAvatar: string
  /** Kilometres. */
  distance: number
  /** How long ago, in words. */
  timeDifference: string
}

/** What two partners share, seen by the signed-in one of them. */
export interface PairLinkSpace {
  /** Of the partnership. */
  id: string
  userId: string
  userName: string
  userAvatar: string
  otherUserId: string
  otherUserName: string
  otherUserAvatar: string
  days: number
  /** The picture behind the space, empty until one is chosen. */
  background: string
}

/** A distance that each of two partners means to cover in a day. */
export interface SportTarget {
  sportType: ProjectTypeParent
  /** Kilometres. */
  sportValue: Numeric
  /** Always a distance. */
  targetType: 1
}

/** The targets of one day, with what each partner has done for them. */
export interface SportTargetDay {
  /** "yyyy-mm-dd" */
  date: string
  items: (SportTarget & {
    id: string
    sports: {
      userId: string
      userName: string
      userAvatar: string
      /** Kilometres; missing when nothing was covered. */
      sportMileage?: string
    }[]
  })[]
}

export interface PartnerSportRecord extends SportRecordItem {
  userId: string
  userName: string
  userAvatar: string
  sportTime: string
  date: string
  /** By the signed-in user. */
  isLike: boolean
}

export interface BlockedUser {
  userId: string
  userName: string
  userAvatar: string
}

/** Makes the user's first matching profile. */
export const profileSubmit = post<PairLinkProfile, void>(
  '/qen-user/v2/api/pair_link/user/profile/submit',
)

/** Changes the user's matching profile. */
export const profileUpd = post<PairLinkProfile, void>('/qen-user/v2/api/pair_link/user/profile/upd')

/** Somebody's matching profile; the user's own without `uid`. */
export const profileOne = get<{ uid?: string }, PairLinkPerson>(
  '/qen-user/v2/api/pair_link/user/profile/one',
)

/** Whether the user's own profile is complete (1); until then there is no deck. */
export const showImg = get<object, { status: Flag }>('/qen-user/v2/api/pair_link/own/show-img')

/** The next cards of the deck. `uids`: the card ids of the batch before, joined by ",". */
export const pairlinkList = get<
  { cityCode: string; uids?: string },
  SwipeAllowance & { items: PairLinkCandidate[] }
>('/qen-user/v2/api/pair_link/object')

/** The user's own matching home. */
export const pairlinkInfo = get<object, PairLinkHomeInfo>('/qen-user/v2/api/pair_link/own/show')

/** Likes or passes a card of the deck. */
export const pairlinkLike = postOnce<Swipe, SwipeResult>('/qen-user/v2/api/pair_link/swipe')

/** Likes or passes somebody who came by a list: their likes or their visits. */
export const pairSuperLike = postOnce<Swipe, SwipeResult>('/qen-user/v2/api/pair_link/super/swipe')

/** Hangs another picture behind the partners' space. */
export const bgUpd = post<{ background: string; linkId: string }, void>(
  '/qen-user/v2/api/pair_link/background/upd',
)

/** Ends a partnership. */
export const pairlinkDel = postOnce<{ id: string }, void>('/qen-user/v2/api/pair_link/un')

/** The user's partners. */
export const pairlinkMatch = get<PageQuery, PageResult<PairLinkPartner>>(
  '/qen-user/v2/api/pair_link/list',
)

/** Who likes the user. */
export const beLikeList = get<PageQuery, PageResult<PairLinkSwipeEntry & { swiperId: string }>>(
  '/qen-user/v2/api/pair_link/swipe/be_like/list',
)

/** Whom the user likes. */
export const likeList = get<PageQuery, PageResult<PairLinkSwipeEntry & { targetId: string }>>(
  '/qen-user/v2/api/pair_link/swipe/like/list',
)

/** Who looked at the user's matching profile. */
export const lookList = get<PageQuery, PageResult<PairLinkVisitor>>(
  '/qen-user/v2/api/pair_link/user/profile/look/list',
)

/** The space of one partnership. */
export const spacePair = get<{ id: string }, PairLinkSpace>('/qen-user/v2/api/pair_link')

/** The partners' targets, newest day first. `date`: the last day already shown, empty at first. */
export const targetList = get<{ linkId: string; date: string }, SportTargetDay[]>(
  '/qen-user/v2/api/pair_link/sport/target',
)

/** Sets a target for both partners. */
export const sportTarget = postOnce<SportTarget & { pairLinkId: string }, void>(
  '/qen-user/v2/api/pair_link/sport/target',
)

/** Changes a shared target. */
export const updSportTarget = post<SportTarget & { id: string }, void>(
  '/qen-user/v2/api/pair_link/sport/target/upd',
)

/** Drops a shared target. */
export const delSportTarget = postOnce<{ id: string }, void>(
  '/qen-user/v2/api/pair_link/sport/target/del',
)

/** The workouts of both partners. `userIds`: the two ids joined by ",". */
export const sportList = get<PageQuery & { userIds: string }, PageResult<PartnerSportRecord>>(
  '/qen-health/v2/api/health/sport/today/list',
)

/** Likes a partner's workout, or takes the like back. */
export const sportLike = postOnce<{ id: string }, void>('/qen-health/v2/api/health/sport/like')

/** Tells where the user is, so that others find them nearby. */
export const locationSubmit = post<{ cityCode: string; latitude: number; longitude: number }, void>(
  '/qen-user/v2/api/user/location/submit',
)

/** Blocks somebody from chats and matching. `sourceOperation`: 0 in a chat, 1 in matching. */
export const blockUser = post<{ blackUserId: string; sourceOperation: Flag }, void>(
  '/qen-user/v2/api/user/block/user',
)

/** Lets a blocked user write again. */
export const unblockUser = post<{ uid: string }, void>('/qen-user/v2/api/user/unblock/user')

/** Whom the user blocks from chats and matching. */
export const blockList = get<PageQuery, PageResult<BlockedUser>>('/qen-user/v2/api/user/block/user')

/** Whether the user blocks somebody: only then the reply has a `userId`. */
export const blockInclude = get<{ uid: string }, { userId?: string } | null>(
  '/qen-user/v2/api/user/block/include',
)
