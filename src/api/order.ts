import type { SlotDay } from './booking'
import { get, getOnce, post, postOnce } from './endpoint'
import type {
  Flag,
  Numeric,
  orderKind,
  OrderKind,
  PageQuery,
  PageResult,
  Position,
  Sex,
} from './model'

export { orderKind, type OrderKind } from './model'

/** `published` for any coach to take, or booked with a `chosen` one. */
export const bookingMode = { published: 1, chosen: 2 } as const
export type BookingMode = (typeof bookingMode)[keyof typeof bookingMode]

/** Where a lesson is given whose order is of the kind `gym`: a gym has a voucher. */
export const siteKind = { gym: 1, freeCoach: 2 } as const
export type SiteKind = (typeof siteKind)[keyof typeof siteKind]

/** The user's evaluation of a lesson. */
export const commentState = { none: 1, due: 2, given: 3 } as const
export type CommentState = (typeof commentState)[keyof typeof commentState]

/** An order in the lists. Times are texts like "2026-01-31 08:30:00", money is in yuan. */
export interface OrderListItem {
  orderNumber: string
  type: OrderKind
  /** The numbers differ by kind; `statusName` is for the user. */
  status: number
  statusName: string
  orderMode: BookingMode
  /** Only of the kind `gym`. */
  orderType?: SiteKind
  /** The order of the lesson package to which the lesson belongs. */
  skOrderNumber?: string | null
  /** 200: it cost nothing. */
  payType: number
  startTime: string | null
  realityStartTime: string | null
  realityEndTime?: string | null
  /** Burnt in the lesson, in kcal. */
  dissipation?: Numeric | null
  isComment: CommentState
  /** The coach has filled in a training record. */
  showTrainButton: boolean
  /** The screening was answered in its newer form. */
  newQuestionnaire: boolean
  serviceName: string
  cover: string
  /** In minutes. */
  duration: number
  price: Numeric
  coachId: string
  coachName: string
  coachAvatar: string
  gymName?: string
  /** Only its part after the last blank is shown. */
  fullAddressName: string
}

export type OrderToEvaluate = Pick<OrderListItem, 'orderNumber' | 'type' | 'isComment'>

/** A step in the life of an order. */
export interface OrderTimelineEntry {
  title: string
  /** Who acted. */
  showName?: string
  name?: string
  date: string
  address?: string
  /** When the coach can be booked next. */
  nextTime?: string
  /** A picture. */
  url?: string
}

/** What the details of all orders with a coach tell. */
interface LessonOrderDetail {
  orderNumber: string
  status: number
  statusName: string
  /** Until when it can be paid. */
  lastPayTime: string | null
  startTime: string | null
  realityStartTime: string | null
  /** Of one lesson, in minutes. */
  duration: number
  coachId: string
  coachName: string
  /** The name to show, if there is one. */
  coachShowName: string
  courseTypeId: string
  courseTypeName: string
  /** In one line. */
  courseContent: string
  cover: string
  cityCode: string
  /** Only its part after the last blank is shown. */
  fullAddressName: string
  couponPrice: Numeric | null
  price: Numeric
}

/** What door, gym and free-coach lessons have in common. */
export interface SingleLessonDetail extends LessonOrderDetail {
  orderMode: BookingMode
  endTime: string | null
  coachPhone: string
  coachAvatar: string
  /** 1: no longer on sale. */
  courseDel: Flag
  coursePrice: Numeric
  /** The way of the coach, in yuan. */
  fare: Numeric | null
  fareRemark: string | null
  /** Burnt in the lesson, in kcal. */
  dissipations: Numeric | null
  newQuestionnaire: boolean
  showTrainButton: boolean
  isComment: CommentState
  /** 3: a complaint is no longer possible. */
  afterSalesStatus: number | null
  /** Granted for the lesson. */
  energy: number | null
  list: OrderTimelineEntry[]
}

/** A lesson at the user's door. */
export interface DoorOrderDetail extends SingleLessonDetail {
  type: OrderKind
  payTime: string | null
  userAddress: string
  userName: string
  userShowName: string
  phone: string
  /** The wanted coach: 1 male, 2 female, else any. */
  reservationSex: number
  coachPrice: Numeric | null
  /** A count card has paid for the course. */
  isMeasured?: boolean
  /** 1: there is a lift. */
  lift: number
  /** The equipment at the place. */
  instrumentName: string
  reservationRemark: string
}

/** A lesson at a gym or with a free coach. */
export interface SiteOrderDetail extends SingleLessonDetail {
  orderType: SiteKind
  sourceType: number
  /** The order of the lesson package to which the lesson belongs. */
  skOrderNumber: string | null
  paymentTime: string | null
  realityEndTime: string | null
  address: string
  gymName: string
  gymAvatar: string
  gymLatitude: Numeric
  gymLongitude: Numeric
  /** From the phone, in km. */
  distance: Numeric | null
  roomName: string
  /** Of the room, in yuan. */
  areaPrice: Numeric | null
  /** The gym's phone. */
  servicePhone: string
  /** The voucher; 1: written off. */
  buyCode: string | null
  buyCodeStatus: number | null
  expirationStartDate: string | null
  expirationEndDate: string | null
  remark: string
}

/** A lesson package. */
export interface PackageOrderDetail extends LessonOrderDetail {
  /** Lessons. */
  classHour: number
  originalPrice: Numeric
  totalPrice: Numeric
  remark: string
  list: {
    /** What happened. */
    remark: string
    userName?: string
    name?: string
    createTime: string
    address?: string
    /** A picture. */
    url?: string
  }[]
}

/** An online lesson: its order around, the lesson itself inside. */
export interface OnlineOrderDetail {
  orderStateNum: number
  /** For the user. */
  orderState: string
  /** A hint under the state. */
  titleDesribj: string | null
  isComment: CommentState
  coursePrice: Numeric
  cityCode: string
  /** Until when it can be paid. */
  orderEndTime: string | null
  paymentTime: string | null
  /** Of the lesson, in seconds. */
  timeRemainingSeconds: number
  releaseRecords: OrderTimelineEntry[]
  personalOnlineLiveVo: {
    type: OrderKind
    isComment: CommentState
    orderMode: BookingMode
    startTime: string
    endTime: string
    onlineCourseId: string
    courseName: string
    courseIntro: string
    /** In minutes. */
    courseDuration: number
    cover: string
    coachUserId: string
    coachName: string
    coachShowName: string
    coachPhone: string
    coachAvatar: string
    /** The picture beside the coach, and the line under the name. */
    url: string
    address: string
    useCoupon: boolean
    couponPrice: Numeric | null
    /** Paid with a count card. */
    isMeasured: boolean
    price: Numeric
  }
}

/** The code that opens the gym. */
export interface GymVoucher {
  orderNumber: string
  buyCode: string
  expirationStartDate: string
  expirationEndDate: string
  /** Empty until the gym has written it off. */
  verificationTime: string | null
}

/** What is cancelled: 1 a published order, 2 a booked one, 3 a free coach, 4 from a package. */
export type CancelPattern = Numeric

export interface CancelReasonSet {
  /** The rules for cancelling and refunds, with line breaks. */
  explain: string
  reason: { name: string }[]
}

export interface Cancellation {
  orderNumber: string
  cancelReason?: string
  /** The user has agreed to cancel late. */
  isTimeValidate?: boolean
}

/** `isAlert`: not cancelled yet, the user has to agree to cancel late. */
type CancelReply = { isAlert?: boolean } | null

export interface RefundRecord {
  /** 0 begun, 1 under way, 2 done, 3 failed; also the place of the current step in `cancelList`. */
  refundStatus: number
  /** A step to come has no date. */
  cancelList: { remark: string; detailRemark: string; date?: string | null }[]
  price: Numeric
  priceDetail: { title: string; value: Numeric }[]
  /** Where the money goes. */
  platform: string
}

export interface TipAmount {
  /** In yuan. */
  amount: Numeric
  /** 1 one to choose, 2 the most that a user may give. */
  amountCategory: 1 | 2
}

/** The coach of an order, for a tip. */
export interface TipCoachInfo {
  imgUrl: string
  /** The name. */
  title: string
  description: string
}

/** The room in which an online lesson is held. */
export interface OnlineClassRoom {
  /** 25 finished, 26 not started or paused, 27 in class. */
  state: number
  /** Where the coach's picture comes from and the user's goes to. */
  pullUrl: string
  pushUrl: string
  /** The chat room. */
  groupId: string
  coachId: string
  userId: string
  timeRemainingSeconds: number
}

/** What the coach measured. Sizes in cm, weights in kg. */
export interface BodyRecord {
  birthday: string
  sex: Sex | null
  height: Numeric
  weight: Numeric
  bloodPressureHeigh: Numeric
  bloodPressureLow: Numeric
  restHeartRate: Numeric
  bodyMassIndex: Numeric
  skeletalMuscleWeight: Numeric
  /** In percent. */
  percentageBodyFate: Numeric
  waistHipRate: Numeric
  basicMentabolism: Numeric
  bustSize: Numeric
  waistline: Numeric
  hipline: Numeric
  leftUpperArm: Numeric
  rightUpperArm: Numeric
  leftThigh: Numeric
  rightThigh: Numeric
  leftLeg: Numeric
  rightLeg: Numeric
  squatPerMinute: Numeric
  pushUpPerMinute: Numeric
  crunchPerMinute: Numeric
}

/** What the coach wrote about a lesson. */
export interface TrainRecord {
  courseName: string
  courseTime: string
  trainingTarget: string
  trainingContent: string
  /** How hard it felt. */
  trainingIntensity: string
  /** In kcal. */
  dissipations: Numeric
  trainingExercises?: string | null
  /** About the user. */
  afterClassDesc: string
  exercisePerformance?: unknown
  trainPlanList?: unknown[]
}

/** One of the questions on the user's health before a lesson. */
export interface ScreeningAnswer {
  /** From 1. */
  questionSeq: number
  yesNo: boolean
  /** What the user added, or the illnesses joined by ",". */
  response: string
}

/** The answers as they are read back. */
export interface ScreeningRecord {
  response: {
    questionSeq: number
    yesNo: boolean
    /** A text, in the older form the ids of the chosen options. */
    response: { response: string | Numeric[] }
  }[]
  /** A picture. */
  signature: string
}

/** A lesson that is published for any coach to take. */
export type PublishedKind = Exclude<OrderKind, typeof orderKind.package>

/** A course that coaches take published orders for. */
export interface GrabCourse {
  id: string
  name: string
  /** In yuan. */
  price: Numeric
  /** In minutes. */
  duration: number
  /** In one line; online courses have it in `projectIntroduction`. */
  content?: string
  projectIntroduction?: string
}

/** Of the coach who may take a published order: "1" male, "2" female, "0" any. */
export type WantedSex = '0' | '1' | '2'

/** A lesson at the user's door for any coach to take. */
export interface DoorGrabOrder extends Position {
  cityCode: string
  orderMode: typeof bookingMode.published
  reservationServiceId: string
  reservationRemark: ''
  reservationSex: WantedSex
  settingPrice: Numeric
  startTime: string
  userAddress: string
  userAddressId: string
  /** 1 there is a lift, 2 there is none. */
  lift: 1 | 2
  /** Ids of the equipment at the place, joined by ",". */
  instrument: string
}

export interface OnlineGrabOrder {
  coachSex: WantedSex
  reservationServiceId: string
  expectStartTime: string
  expectEndTime: string
  price: Numeric
  /** The same. */
  originalPrice: Numeric
  cityCode: string
}

export interface FieldGrabOrder {
  coachSex: WantedSex
  courseId: string
  price: Numeric
  /** The same. */
  coursePrice: Numeric
  notes: ''
  cityCode: string
  /** Who may not take it. */
  blockedCoachIds: string[]
  personalInfo: Record<string, never>
}

/**
 * What the user is reminded about: 1000 a lesson at their door, 1001 online, 1002 at a gym with a
 * voucher, 1003 with a free coach, 1004 a lesson package, 1011 a training record.
 */
export type ReminderType = Numeric

export interface GentleReminder {
  /** HTML. */
  content: string
}

/** What a coach should know about the user before a lesson. */
export interface FitnessProfile {
  coachStyle: string
  dailyActivityLevel: string
  /** In cm. */
  height: Numeric
  /** In kg. */
  weight: Numeric
  injuryHistory: string
  injuryDescription: string
  /** The goal's name. */
  trainingTarget: string
  trainingTargetId?: string
  experienceLevel: string
  sex: Sex
}

/** A profile with the person it belongs to. */
export interface FitnessProfileView extends FitnessProfile {
  userId: string
  avatar: string
  name: string
  /** Unknown until the user has proved who they are. */
  age: number | null
}

export interface PersonalInformation {
  /** Lists, or texts joined by ",". */
  bodyPart: string | string[]
  activeLevel: string | string[]
  sickPart: string | string[]
}

/** Another course of an order's coach. */
export interface RecommendedCourse {
  id: string
  coachId: string
  /** 1 at the user's door, 2 free coach. */
  type: 1 | 2
  name: string
  cover: string
  /** In yuan. */
  coursePrice: Numeric
  /** In minutes. */
  duration: number
  content: string
}

/** A coach like the one of an order. */
export interface RecommendedCoach {
  coachId: string
  coachName: string
  coachAvatar: string
  /** 1 to 5. */
  coachLevel: number
  courseList: { name: string }[]
}

interface OrderNumber {
  orderNumber: string
}

/** The services of an order's page that live elsewhere. */
export { defaultAd } from './address'
export { service } from './common'
export { informCauseList, informSave } from './community'
export { toPay as payReward } from './pay'

/** A lesson at the user's door. */
export const getDoor = get<OrderNumber, DoorOrderDetail>(
  '/qen-coach/api/door-lessons/door-lessons-order-detail',
)
export { getDoor as doorLessonsOrderDetail, getDoor as orderDetails }

/** Cancels a lesson at the user's door, from the older cancel page. */
export const userCancel = postOnce<Cancellation, CancelReply>(
  '/qen-coach/api/doorLessons/Order/userCancel',
)
export { userCancel as cancelDoor }

/** The reasons of the older cancel page. */
export const cancelReasonList = get<{ type: Numeric; cancelType: 1; portType: 1 }, CancelReasonSet>(
  '/qen-basic-resource/api/cancel-reason/list',
)

/** An online lesson. */
export const onlineorderDetail = post<{ orderNum: string }, OnlineOrderDetail>(
  '/qen-coach/api/online/user/orderDetail',
)

/** Starts a lesson at the user's door. */
export const startLessons = postOnce<OrderNumber, void>(
  '/qen-coach/api/doorLessons/Order/startLessons',
)

/** Starts a lesson at a gym or with a free coach. */
export const startLessonsite = postOnce<OrderNumber, void>(
  '/qen-order/v3/api/gym-area-order/user/start',
)

/** The user's orders: 0 all, 1 to pay, 2 to come, 3 in class, 4 finished, 5 refunded or cancelled. */
export const getList = get<PageQuery & { status: number }, PageResult<OrderListItem>>(
  '/qen-order/api/order/userOrder',
)

/** A group class at a gym. */
export const getGroup = get('/qen-gym/api/gymCourseOrder/detail')

/** A coach booked at a gym, in the older form. */
export const getSite = get('/qen-order/api/orderGymCoach/detail')

/** A room booked at a gym, in the older form. */
export const getSite2 = get('/qen-order/api/gymArea/orderDetailForUser')

/** A lesson at a gym or with a free coach. The phone's position gives the distance. */
export const getSiteDeta = get<OrderNumber & Position, SiteOrderDetail>(
  '/qen-order/v3/api/gym-area-order/coach/order-detail',
)

/** A lesson package. */
export const getPrivateDeta = get<OrderNumber & Partial<Position>, PackageOrderDetail>(
  '/qen-coach/api/lessons-order/detail',
)

/** The code that opens the gym. */
export const getCodeEnd = get<OrderNumber, GymVoucher>(
  '/qen-order/v3/api/gym-area-order/coach/writeOffResult',
)

/** The reasons and rules for cancelling an order of a kind. */
export const cancelList = get<{ pattern: CancelPattern; type: Numeric }, CancelReasonSet>(
  '/qen-basic-resource/api/cancel-reason/info/list',
)

/** Cancels a group class. */
export const cancelGroup = post('/qen-gym/api/gymCourseOrder/clearOrder')

/** Cancels a coach booked at a gym, in the older form. */
export const cancelSite = post('/qen-order/api/orderGymCoach/userCancel')

/** Cancels a lesson at a gym or with a free coach. */
export const cancelSites = postOnce<Cancellation, CancelReply>(
  '/qen-order/v3/api/gym-area-order/user/cancel',
)

/** Cancels a lesson package. */
export const cancelPrivate = postOnce<Cancellation, CancelReply>(
  '/qen-coach/api/lessons-order/userCancel',
)

/** Cancels a lesson at the user's door. */
export const cancelNewDoor = postOnce<Cancellation, CancelReply>(
  '/qen-coach/v2/api/door-course/cancel',
)

/** Cancels an online lesson. */
export const cancelOnline = postOnce<Cancellation, CancelReply>(
  '/qen-coach/v2/api/online-course/cancel',
)

/** Marks a group class as finished. */
export const complete = post<{ orderNo: string; status: 3 }, void>(
  '/qen-gym/api/gymCourseOrder/updateOrder',
)

/** Starts a lesson of a coach booked at a gym, in the older form. */
export const siteStart = post('/qen-order/api/orderGymCoach/startLessons')

/** What a tip can be. */
export const getReward = get<OrderNumber, TipAmount[]>('/qen-pay/api/reward/list')

/** Who gets the tip. */
export const getCoach = get<OrderNumber, TipCoachInfo>('/qen-order/api/order/coachInfo')

/** Orders a tip and answers its own order number. */
export const createReward = post<OrderNumber & { amount: Numeric; coachId: string }, string>(
  '/qen-pay/api/reward/createOrder',
)

/** How far a refund has come. */
export const getRefund = get<OrderNumber, RefundRecord>('/qen-pay/api/orderRefund/detail')

/** Whether a gym has written off a code. */
export const getSiteCode = get('/qen-order/api/verification/code/writeOffResult')

/** The user is in the room of an online lesson. */
export const onlineEnter = post<OrderNumber, void>('/qen-coach/v2/api/online-course/user/enter')

/** The user's picture goes to the coach. */
export const onlineStart = post<OrderNumber, void>('/qen-coach/v2/api/online-course/user/start')

/** The room of an online lesson. */
export const onlineRoom = post<OrderNumber, OnlineClassRoom>(
  '/qen-coach/v2/api/online-course/room',
  { reads: true },
)

/** The user's side of an online lesson. */
export const onlineUser = post('/qen-coach/v2/api/online-course/user')

/** The user has left the room of an online lesson. */
export const onlineLeave = post<OrderNumber, void>('/qen-coach/v2/api/online-course/user/leave')

/** Says something in an online lesson. It comes back through the chat room. */
export const chatPersonal = postOnce<{ content: string; groupId: string }, void>(
  '/qen-live/api/live/chat-personal',
)

/** Gives the coach of an online lesson a gift, paid with coins. */
export const givePersonal = getOnce<
  { orderNo: string; giftId: string; groupId: string; coachId: string },
  void
>('/qen-live/api/live/gift-deduct-personal')

/** Saves what a coach measured. */
export const userBodyRecordSave = post('/qen-user/api/userBodyRecord/save')

/** Whether the coach has measured the user in this lesson. */
export const currentOrderHasFillBodyRecord = get<{ orderNo: string }, boolean>(
  '/qen-user/api/userBodyRecord/currentOrderHasFillBodyRecord',
)

/** What the coach measured in a lesson. */
export const userBodyRecordDetail = get<{ orderNo: string }, BodyRecord>(
  '/qen-user/api/userBodyRecord/detail',
)

/** What is known of the user before anything is measured. */
export const echoUserBaseInfo = get<{ orderNo: string }, Pick<BodyRecord, 'birthday' | 'sex'>>(
  '/qen-user/api/userBodyRecord/echoUserBaseInfo',
)

/** Saves what a coach wrote about a lesson. */
export const saveTrainingRecord = post('/qen-user/api/user/TrainRecord/saveTrainingRecord')

/** What the coach wrote about a lesson. */
export const TrainRecordDetail = get<{ orderNo: string }, TrainRecord>(
  '/qen-user/api/user/TrainRecord/detail',
)

/** Saves the health screening before a lesson. */
export const saveResponse = post<
  OrderNumber & {
    response: ScreeningAnswer[]
    /** The app's version, "v3.8.20". */
    version?: string
    /** The picture of the signature. */
    signature?: string
  },
  void
>('/qen-coach/v2/api/pre-class/questionnaire/response')

/** The user's last health screening. */
export const latestResponse = get<object, Partial<ScreeningRecord> | null>(
  '/qen-coach/v2/api/pre-class/questionnaire/latest/response',
)

/** When a published order can start. */
export const timeList = get<object, SlotDay[]>('/qen-coach/v2/api/coach/grab-mode/hour/time-list')

/** The courses of a published order: 1 at the user's door, 2 online, 7 free coach. */
export const getCourse = get<{ courseType: PublishedKind; cityCode: string }, GrabCourse[]>(
  '/qen-coach/v2/api/coach-orders/receiveOrderCourseList',
)

/** Publishes an online lesson and answers the order number. */
export const saveOnlineOrders = postOnce<OnlineGrabOrder, string>(
  '/qen-coach/v2/api/online-course/grab-mode/save',
)

/** Publishes a lesson at the user's door and answers the order number. */
export const saveDoorOrders = postOnce<DoorGrabOrder, string>(
  '/qen-coach/v2/api/door-course/grab-mode/save',
)

/** Publishes a lesson with a free coach and answers the order number. */
export const saveFieldOrders = postOnce<FieldGrabOrder, string>(
  '/qen-order/v3/api/gym-area-order/user/grab-mode/create',
)

/** Ends a lesson at the user's door early. */
export const userEndLessons = postOnce<OrderNumber, void>(
  '/qen-coach/api/doorLessons/Order/userEndLessons',
)

/** Ends a lesson at a gym or with a free coach early. */
export const userFieldEndLessons = postOnce<OrderNumber, void>(
  '/qen-order/v3/api/gym-area-order/user/end',
)

/** A hint for the user. */
export const prompt = get('/qen-basic-resource/api/banner/prompt')

/** What to mind after booking a lesson. */
export const getreminder = get<{ type: ReminderType }, GentleReminder>(
  '/qen-basic-resource/api/prompt/gentle/reminder',
)

/** The health screening of an order. */
export const getResponse = get<{ order: string; version?: string }, ScreeningRecord | null>(
  '/qen-coach/v2/api/pre-class/questionnaire/order/response',
)

/** Takes an order off the user's list. */
export const delOrder = post<OrderNumber, void>('/qen-coach/v2/api/coach/order/hide')

/** What the user last told about their body. */
export const latestPerson = get<object, PersonalInformation | null>(
  '/qen-coach/v2/api/orders/lesson/user/personal_info/latest',
)

/** Whether a finished order has earned the user energy to tell about. */
export const showPop = get<{ orderNo: string }, { show: boolean }>(
  '/qen-user/v2/api/user/order/energy/pop-up',
)

/** The user's fitness profile, without `userId` and `experienceLevel` until there is one. */
export const getFitnessInfo = get<{ uid?: string }, Partial<FitnessProfileView>>(
  '/qen-user/v2/api/user/pre_class/fitness_info',
)

/** Saves the user's first fitness profile. */
export const addFitnessInfo = post<FitnessProfile, void>(
  '/qen-user/v2/api/user/pre_class/fitness_info/add',
)

/** Changes the user's fitness profile. */
export const updFitnessInfo = post<FitnessProfile, void>(
  '/qen-user/v2/api/user/pre_class/fitness_info/upd',
)

/** The other courses of an order's coach. `type`: 1 from a door order, 2 from a gym order. */
export const getRecommendCourseList = get<
  { coachId: string; courseId: string; type: 1 | 2 },
  RecommendedCourse[]
>('/qen-coach/v2/api/coach/make/appointment/recommend/course/list')

/** Coaches like the one of an order. */
export const getRecommendCoachList = get<{ currentCoachId: string }, RecommendedCoach[]>(
  '/qen-coach/v2/api/coach/make/appointment/recommend/coach/list',
)

/** The fitness profile that was sent in a chat. */
export const getInfo = get<{ id: string }, FitnessProfileView>(
  '/qen-user/v2/api/user/pre_class/fitness_info/one',
)

/** The fitness profile that the user gave for an order. */
export const getInfo2 = get<OrderNumber, FitnessProfileView | null>(
  '/qen-coach/v2/api/orders/lesson/user/pre_class/fitness_info',
)
