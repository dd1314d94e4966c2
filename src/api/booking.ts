import type { CountCard } from './countCard'
import type { CouponInfo } from './coupon'
import { get, post, postOnce } from './endpoint'
import type { Numeric, PageQuery, PageResult, Position, Sex } from './model'
import type { bookingMode } from './order'
import type { PayResult } from './pay'

/** How a lesson is booked. Its order has a code of its own, an `orderKind`. */
export const courseKind = { door: 1, online: 2, gym: 3, package: 4 } as const
export type CourseKind = (typeof courseKind)[keyof typeof courseKind]

/** A coach in the lists of the coach tab. */
export interface CoachCard {
  /** The coach's user id. */
  coachId: string
  coachName: string
  coachAvatar: string
  /** 1 to 5. */
  coachLevel: number
  /** 1 at the user's door only, 2 at a venue only, else both. */
  courseType: number
  /** In yuan. Null: no trial lesson. */
  trialPrice: Numeric | null
  /** In yuan. */
  bottomPrice: Numeric | null
  /** In metres. */
  distance: number | null
  /** Lessons given so far. */
  appointment: number | null
  /** The earliest bookable time. An empty day means today. */
  settingTimeDay: string
  settingTime: string
  phone: string
}

export interface CoachQuery extends PageQuery, Position {
  cityCode: string
  orderingRule: '' | 'nearby' | 'cheap' | 'expensive' | 'classes'
  sex: '' | '1' | '2'
  courseType: '' | '1' | '2'
  /** How the coach works; empty or absent for all. */
  type?: '' | 0 | '1' | '2'
  /** In km. Empty for any. */
  distance: '' | number
}

/** A picture that leads somewhere. */
export interface CoachBanner {
  url: string
  /** "App": `linkAddress` is a code of a page of the app, else a web address. */
  linkType: string
  linkAddress: Numeric | null
}

/** A coach's homepage. */
export interface CoachHome {
  userId: string
  /** The name to show; the legal name and the account's name stand in for it. */
  coachShowName: string
  realName: string
  name: string
  /** The name that the user gave the coach. */
  coachNickName?: string
  /** The coach's own nickname. */
  coachName: string
  avatar: string
  /** The coach's motto. */
  autograph: string
  coachSex: Sex
  /** 1 to 5. */
  levelCode: Numeric
  scoreStars: Numeric
  /** How many the coach follows, is followed by, and is liked by. */
  follower: number
  fans: number
  like: number
  isFollower: boolean
  /** The user doesn't want to see the coach's posts. */
  blocking: boolean
  /** The city whose prices the coach asks. */
  priceCityCode: string
  area: string
  /** In metres. */
  distance?: number
  /** What the coach is good at, joined by ",". */
  areasExpertiseName: string | null
  /** Pictures, joined by ",". */
  certificationUrl: string | null
  honorInfo: string | null
  caseInfo: string | null
  /** Pictures and videos. */
  coachPhoto: string[] | null
  /** The coach takes part in the drift notes as a member. */
  dongDongRight: boolean
  phone: string
}

/** How much stands on a coach's homepage. */
export interface CoachCounts {
  certificate: number
  comment: number
  /** Lessons given in all. */
  totalClassHour: number
}

export interface CoachComment {
  avatar: string
  userName: string
  /** Name and picture stay hidden. */
  isAnonymity: boolean
  /** 1 to 5. */
  scoreStars: number
  /** Joined by ",". */
  commentTags: string | null
  content: string
  createTime?: string
  commentDate?: string
  imgs?: string[] | null
}

/** A course in a coach's list. */
export interface CourseListItem {
  id: string
  name: string
  cover: string
  /** In yuan. */
  price: Numeric
  trialPrice?: Numeric | null
  /** Lessons in a package. */
  courseCount: number
  /** Of one lesson, in minutes. */
  duration: number
  iconImg: string
  /** In one line. */
  content: string
  /** "#RRGGBB". */
  colourValue: string
}

/** A course as it is looked at and booked. */
export interface CourseInfo {
  id: string
  /** 1 at the user's door, 2 free coach, 4 lesson package; other courses have other values. */
  type?: number
  name: string
  cover: string
  /** For this coach and city, in yuan. */
  price: Numeric
  trialPrice?: Numeric | null
  /** Of one lesson of a package, in yuan. */
  coursePrice?: Numeric
  /** Lessons in a package. */
  courseCount?: number
  /** Of one lesson, in minutes. */
  duration: number
  /** The user's coupons that are good for it. */
  couponInfos?: CouponInfo[] | null
  /** Joined by ",". */
  imgList?: string | null
  video?: string | null
  /** "#RRGGBB". */
  colourValue?: string
  courseContent?: string
  /** The sections of its description, each one picture. */
  promises?: string | null
  courseIntro?: string | null
  crowd?: string | null
  precautions?: string | null
  purchaseNotes?: string | null
  classProcess?: string | null
}

/** Which course of which coach, at the prices of which city. */
interface CourseQuery {
  id: string
  cityCode: string
  coachId: string
}

export interface Slot {
  /** The start, "2026-01-31 08:30:00". */
  value: string
  /** Taken. */
  isSelect?: boolean
}

/** A day with the hours at which a lesson can start. */
export interface SlotDay {
  name: string
  /** Nothing is free. */
  isSelect?: boolean
  selectOptions: Slot[]
}

export interface SlotQuery {
  coachId: string
  courseId: string
  /** 1 at the user's door, 2 online, 3 at a gym. */
  type: Numeric
  gymId?: string
  roomId?: string
}

/** What the way to the lesson costs. */
export interface FareQuote {
  /** In yuan. */
  price: Numeric
  remark: string
}

/** A city in which coaches have settled. */
export interface OpenCity {
  cityName: string
  code: string
}

/** The orders carry it, always empty. */
type PersonalInfo = Record<string, never>

/** A lesson at the user's door, with a chosen coach or posted to all coaches. */
export interface DoorOrder extends Position {
  cityCode: string
  startTime: string
  userAddress: string
  /** The course. */
  reservationServiceId: string
  /** The wanted coach: 0 any, 1 male, 2 female. */
  reservationSex: Numeric
  reservationRemark: string
  settingPrice: Numeric
  couponId: string
  couponPrice: Numeric
  /** The count card that pays the lesson. */
  measuredCardNo: string | null
  personalInfo: PersonalInfo
  /** Posted to all coaches: again the city. */
  homeLocationCityCode?: string
  /** The rest comes with a chosen coach. */
  coachId?: string
  orderMode?: typeof bookingMode.chosen
  courseTypeId?: string
  coursePrice?: Numeric
  courseCount?: Numeric
  totalPrice?: Numeric
  userAddressId?: string
  farePrice?: Numeric
  fareRemark?: string
  remark?: string
  /** 1 there is a lift, 2 there is none. */
  lift?: 1 | 2
  /** Ids of the equipment at the place, joined by ",". */
  instrument?: string
}

export interface OnlineOrder {
  coachId: string
  reservationServiceId: string
  expectStartTime: string
  expectEndTime: string
  /** After the coupon. */
  price: Numeric
  originalPrice: Numeric
  payChannelSource: 1
  couponId: string
}

/** A lesson in a room of a gym. */
export interface GymOrder {
  coachId: string
  courseId: string
  gymId: string
  roomId: string
  beginTime: string
  endTime: string
  cityCode?: string
  /** Of the room. */
  areaPrice: Numeric
  coursePrice: Numeric
  farePrice: Numeric
  /** All in all. */
  price: Numeric
  notes: string
  couponId: string
  personalInfo: PersonalInfo
}

/** A lesson with a free coach, whose time and place they agree on in the chat. */
export interface FreeCoachOrder {
  coachId: string
  courseId: string
  /** Both the total. */
  coursePrice: Numeric
  price: Numeric
  notes: string
  /** 1: the course's listed price. */
  priceMode: 0 | 1
  couponId: string
  couponPrice: Numeric
  /** Before the coupon. */
  originalPrice: Numeric
  originalCoursePrice: Numeric
  personalInfo: PersonalInfo
}

export interface PackageOrder {
  coachId: string
  courseTypeId: string
  /** Of one lesson. */
  price: Numeric
  /** Both the total. */
  actualPrice: Numeric
  totalPrice: Numeric
  remark: string
  /** Lessons. */
  classHour: Numeric
  couponId: string
  couponPrice: Numeric
  /** Before the coupon. */
  originalPrice: Numeric
  originalCoursePrice: Numeric
  personalInfo: PersonalInfo
}

/** What is evaluated: a whole lesson, or the coach or the gym of any other. */
export const evaluated = { door: 1, online: 2, groupClass: 3, coach: 5, gym: 6 } as const
export type EvaluationKind = Numeric

/** A word to praise a coach with. */
export interface EvaluationTag {
  tagName: string
}

/** The stars and words that the user gave for a lesson. */
export interface StarEvaluation {
  /** 1 to 5. */
  scoreStars: number
  /** Joined by ",". */
  commentTags: string | null
  isAnonymity: boolean
}

/** A coach whom the user can keep from taking an order. */
export interface BlockedCoach {
  id: string
  name: string
  avatar: string
}

/** The coaches of an area. */
export const coachList = get('/qen-coach/api/coachSearch/areaList')

/** When a lesson at the user's door can start. */
export const getTime = get<object, SlotDay[]>('/qen-coach/api/door-lessons/getTimeForUser')

/** What coaches can be searched by. */
export const getSearch = get('/qen-coach/api/coachSearch/condition')

/** A coach's homepage. With `readAll` 1 the coach's posts count as seen. */
export const coachDetail = get<{ coachId: string; readAll: 1 } & Partial<Position>, CoachHome>(
  '/qen-coach/api/coach/home-page',
)

/** How much stands on a coach's homepage. */
export const personalHome = get<{ coachId: string }, CoachCounts>(
  '/qen-coach/api/appointment/personal-home',
)

/** A coach's picture and phone number. */
export const coachImg = get<{ userId: string }, { avatar: string; phone: string }>(
  '/qen-coach/api/coach/detail',
)

/** What users say about a coach. */
export const comment = get<
  PageQuery & { coachId: string },
  PageResult<CoachComment> & { current: number }
>('/qen-coach/api/coach-comment/coach/page')

/** A course at the user's door or with a free coach. */
export const courseDetail = get<CourseQuery, CourseInfo>('/qen-coach/api/door-course-type/detail')

/** A course of any other kind. */
export const courseDetailX = get<CourseQuery, CourseInfo>(
  '/qen-basic-resource/api/courseType/detail',
)

/** A lesson package. */
export const courseDetailSJKB = get<CourseQuery, CourseInfo>(
  '/qen-coach/api/door-course-type/lesson-package/detail',
)

/** The lesson package to which a lesson at a gym belongs. */
export const courseDetailSJKBNew = get<{ cityCode: string; orderNumber: string }, CourseInfo>(
  '/qen-order/v3/api/gym-area-order/common/course/info',
)

/** What users say about a course. `current` -1: all at once. */
export const commentCourse = get<
  { reservationServiceId: string; current: number },
  PageResult<CoachComment>
>('/qen-coach/api/coach-comment/page')

/** How many liked a course, as it is shown. */
export const favorableRate = get<{ reservationServiceId: string }, Numeric>(
  '/qen-coach/api/coach-comment/favorable-rate',
)

/** When a coach has time today. */
export const coachGetTime = get<SlotQuery, SlotDay[]>('/qen-coach/v2/api/coach/today/time-list')

/** When a coach has time, and for a lesson at a gym also the room. */
export const coachGetTime2 = get<SlotQuery, SlotDay[]>('/qen-coach/v2/api/coach/hour/time-list')

/** The gyms to choose from. */
export const gymList = get('/qen-gym/api/gym/listForSelect')

/** What the way to the lesson costs. */
export const getFare = get<
  Position & {
    coachId: string
    cityCode: string
    startTime: string
    /** 1 to the user's door, 3 to a gym. */
    type?: 1 | 3
  },
  FareQuote
>('/qen-coach/api/receivingOrderConfig/getFare')

/** The user's count cards, all or those good for one course in one city. */
export const myCards = get<
  PageQuery & { cardStatus: number; cityCode?: string; courseType?: string },
  PageResult<CountCard>
>('/qen-user/api/measuredUser/myCards')

/** The count cards on sale for a course. */
export { getList as getCityCard } from './countCard'

/** The user's coupons. */
export { getList as userCouponList } from './coupon'

/** Hands the user the coupons that are waiting, and answers them. */
export { receiveCoupon } from './mineSettings'

/** The address proposed for a booking. */
export const bookingCoach = get('/qen-user/v2/api/address/page/first/booking-coach')

/** Books a coach at a gym. */
export const createOrder = post('/qen-order/api/orderGymCoach/createOrder')

/** Books an online lesson and answers the order number. */
export const onlineSave = postOnce<OnlineOrder, string>('/qen-coach/v2/api/online-course/save')

/** How an order was paid. */
export const queryPayInfo = get<{ orderNumber: string }, PayResult>('/qen-pay/api/apy/queryPayInfo')

/** An order of a coach at a gym. */
export { getSite as CoachOrderDetail } from './order'

/** Books a lesson at the user's door and answers the order number. */
export const doorSave = postOnce<DoorOrder, string>('/qen-coach/v2/api/door-course/save')

/** One address. */
export const getAddress = get('/qen-user/api/address/id')

/** The courses at the user's door. */
export const getCourseList = get('/qen-coach/v2/api/door-course/list')

/** The kinds of courses to filter by. */
export const courseTypeList = get<{ type: Numeric }, { id: string; name: string }[]>(
  '/qen-coach/v2/api/door-course/courseTypeList',
)

/** The cities of the country. */
export const cityList = get('/qen-system/api/region/region-level')

/** A coach's courses: 1 at the user's door, 3 free coach. */
export const receiveOrderCourseList = get<
  { cityCode: string; courseType: 1 | 3; coachId: string },
  CourseListItem[] | null
>('/qen-coach/v2/api/coach-orders/coachHomePageList')

/** Books a lesson in a room of a gym and answers the order number. */
export const siteSave = postOnce<GymOrder, string>('/qen-order/v3/api/gym-area-order/user/create')

/** Books a lesson with a free coach and answers the order number. */
export const gymsiteSave = postOnce<FreeCoachOrder, string>(
  '/qen-order/v3/api/gym-area-order/user/no-gym/create',
)

/** Orders a lesson package and answers the order number. */
export const sjkbOrderSave = postOnce<PackageOrder, string>(
  '/qen-coach/api/user/lessons-order/create',
)

/** Where a coach takes orders now. Null or false: nowhere. */
export const getcities = get<{ coachId: string }, OpenCity[] | null | false>(
  '/qen-coach/v2/api/coach/cities/open',
)

/** The lesson package of an order. */
export const packageInfo = get<{ cityCode: string; orderNumber: string }, CourseInfo>(
  '/qen-coach/api/lessons-order/package/info',
)

/** Lesson packages that may suit the user. */
export const packageList = get('/qen-coach/v2/api/coach/lesson-package/recommend/list')

/** Coaches who may suit the user. */
export const coachRecommendList = get('/qen-coach/v2/api/coach/recommend/list')

/** The cities in which coaches have settled. An empty name asks for all. */
export const cities = get<{ cityName: string }, OpenCity[]>(
  '/qen-coach/v2/api/coach/settled/cities',
)

/** Which kinds of lessons a coach gives. */
export const lessonShowHide = get<
  { coachId: string },
  { gymCoachLesson: boolean; doorLesson: boolean }
>('/qen-coach/v2/api/coach/receive/order/lesson/show-hide')

/** The words to praise a coach with. */
export const evalTag = get<object, EvaluationTag[]>(
  '/qen-basic-resource/api/resourceLabel/coach/evaluation/tag/list',
)

/** Evaluates a lesson. */
export const commentSubmit = postOnce<
  {
    /** The order number. */
    parentId: string
    type: EvaluationKind
    /** 20 for each star. */
    score: number
    /** Joined by ",". */
    commentTags: string
    isAnonymity: boolean
  },
  void
>('/qen-coach/v3/api/coach-comment/submit')

/** How the user evaluated a lesson. */
export const commentLook = get<{ orderNumber: string; type: EvaluationKind }, StarEvaluation>(
  '/qen-coach/v3/api/coach-comment/look',
)

/** All coaches by name, to keep some from taking an order. */
export const coachBlock = get<PageQuery & { name: string }, PageResult<BlockedCoach>>(
  '/qen-coach/v2/api/coach/page',
)

/** Reports that a tab or page was seen. */
export { markingPoints } from './mineSettings'

/** The coaches who can be booked in a city. */
export const getList = get<CoachQuery, PageResult<CoachCard>>(
  '/qen-coach/v2/api/coach/make/appointment/list',
)

/**
 * The pictures above the coaches (`type` 1, the city's code cut to four characters) and the advert
 * at the start of the app (4, no city).
 */
export const coachSwiperList = get<{ cityCode: string | null; type: 1 | 4 }, CoachBanner[]>(
  '/qen-basic-resource/api/banner/coach-list',
)
