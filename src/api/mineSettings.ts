import type { CouponInfo } from './coupon'
import { get, post, postOnce } from './endpoint'
import type { Numeric, PageQuery, PageResult, Role, Sex, UsageEvent } from './model'
import type { FitnessProfile } from './order'

/** The figures on the mine tab. */
export interface MineStatistics {
  userAvatar: string
  userName: string
  /** Lessons taken, whatever the name says. */
  userCourseTotalKcal: Numeric
  /** Lesson time in minutes. */
  userTotalHours: Numeric | null
  /** In km. */
  userSportDistance: Numeric
  /** In kcal. */
  userSportConsume: Numeric
  /** Days with a diet record. */
  userDays: Numeric
  /** Eaten today. */
  userFoodKcal: Numeric
}

/** Of an agreement, policy or notice: 19 digits, which a number would round. */
export type ProtocolId = string

/** An agreement, policy, notice or set of rules. Its id has 19 digits. */
export interface Protocol {
  id: ProtocolId
  title: string
  /** HTML. */
  content: string
}

export interface AppVersion {
  id: string
  name: string
  updateTime: string
}

/** The coupons that the user has just been given. */
export interface CouponOffer {
  /** Whether they are worth a popup. */
  showWindows: boolean
  receiveCouponList: CouponInfo[] | null
  receiveTrialCouponList: CouponInfo[] | null
}

export interface BodyProfileBmi {
  /** Null without a height or a weight. */
  Bmi: Numeric | null
  /** A verdict in a word or two. */
  bmiValue: string
  /** A paragraph of advice. */
  bmiContent: string
}

/** The user's body as the body profile shows it. */
export interface PersonalImage {
  /** In cm. */
  height: Numeric | null
  /** In kg. */
  weight: Numeric | null
  bmi: Numeric | null
  bmiLabel: string
  sex: Sex | null
  preClassFitnessInfo: FitnessProfile | null
}

/** Another user or a coach, as the chat needs to know them. */
export interface ChatPartner {
  id: string
  name: string
  avatar: string
  appRole: Role
  phone: string
}

/** What both weekly reports tell. Distances in km. */
export interface SportWeek {
  /** The first and last day as display text. */
  beginDay: string
  endDay: string
  year: Numeric
  userAvatar: string
  userName: string
  /** Since the user joined the app or, in the coach's report, became the coach's student. */
  days: number
  sportCount: number
  sportMileage: Numeric
  sportKcal: Numeric
  runMileage?: Numeric
  runKcal?: Numeric
  /** Hikes. */
  footMileage?: Numeric
  footKcal?: Numeric
  cyclingMileage?: Numeric
  cyclingKcal?: Numeric
}

/** The user's own week. */
export interface WeeklySportReport extends SportWeek {
  /** As display text. */
  sportDuration: string
  sportSteps: Numeric
  /** The change against the week before. */
  sportMileageWow: number
  sportKcalWow: number
  lessonCount?: Numeric
  lessonKcal?: Numeric
}

/** The week as the user's coach sees it. */
export interface StudentWeeklyReport extends SportWeek {
  /** Days with a diet record. */
  foodDayCount: Numeric
  intakeKcal: Numeric
  recommendKcal: Numeric
  /** What is missing to the recommendation. 0 or less: reached. */
  differenceKcal: Numeric
}

/** Someone whose posts the user doesn't want to see. */
export interface BlockedAuthor {
  /** Their user id. */
  blockUser: string
  name: string
  avatar: string
}

/** The 4 digits that guard minors mode, and whether it goes on or off. */
interface MinorsMode {
  isNotAge: boolean
  password: string
}

/** The figures on the mine tab. */
export const statistics = get<object, MineStatistics>('/qen-user/index/statistics')

/** The body profile. */
export const getDetail = get('/qen-health/api/body-profile/getDetail')

/** Chooses who demonstrates the training actions. */
export const updateTrainSex = post<{ trainSex: Sex }, void>('/qen-user/user/updateTrainSex')

/** Switches minors mode. */
export const setNotAge = post<MinorsMode, void>('/qen-user/api/userdata/setNotAge')

/** Switches minors mode with a new password, after an SMS check. */
export const forgetNotAgePass = postOnce<MinorsMode & { code: string; uuid: string }, void>(
  '/qen-user/api/userdata/forgetNotAgePass',
)

/** Takes a viewer off the black list of a live room's coach. */
export const cancelBlack = post<{ coachUserId: string; userId: string }, void>(
  '/qen-live/v1/api/black/cancelBlack',
)

/** The people whom the user blocks in the chat. */
export const blacklist = get('/qen-user/v2/api/user/im/black/list')

/** All agreements and policies. */
export const protocolList = get<{ port: 1 }, Pick<Protocol, 'id' | 'title'>[]>(
  '/qen-system/protocol/listForWxMini',
)

/** One agreement, policy or notice. */
export const protocolDetail = get<{ id: ProtocolId }, Protocol>('/qen-system/protocol/detail')

/** The version history of the app. */
export const versionsList = get<
  PageQuery & {
    /** The installed version, "3.8.20". */
    AppVersion: string
    appRole: 1
    /** A month, or empty for all. */
    versionDate: string
  },
  PageResult<AppVersion>
>('/qen-basic-resource/api/basicResourceVersions/list')

/** What a version brought, as Base64 of HTML in UTF-8. */
export const getVersion = get<{ id: string }, { explain: string }>(
  '/qen-basic-resource/api/basicResourceVersions/getVersion',
)

/** Makes the user a student of the coach whose code was scanned. */
export const addCoach = post<{ coachId: string }, void>('/qen-coach/api/student/scanCode')

/** Hands the user the coupons that are waiting, and answers them. */
export const receiveCoupon = get<object, CouponOffer>('/qen-user/api/user/coupon/receiveCoupon', {
  writes: true,
})

/** The user's BMI and what to make of it. */
export const getBmi = get<object, BodyProfileBmi>('/qen-health/api/body-profile/bmi')

/** Whether the user has signed in today for energy. */
export const signToday = get<{ userId: string }, boolean>('/qen-user/api/user/sign/today')

/** Whom the user chats with. */
export const userInfoData = get<{ userId: string }, ChatPartner>('/qen-user/v2/api/user/info')

/** The user's height, weight and fitness profile. */
export const getPersonal = get<object, PersonalImage>('/qen-health/v2/api/health/personal/image')

/** The user's sport week around a date, "2026-01-31". */
export const weekReport = get<{ date: string }, WeeklySportReport>(
  '/qen-health/v2/api/health/sport/weekly/report',
)

/** The coach's report on the user's week. */
export const studentReport = get<
  { coachUid: string; uid: string; date: string },
  StudentWeeklyReport
>('/qen-health/v2/api/health/student/sport/weekly/report')

/** Reports that a tab or page was seen. */
export const markingPoints = post<UsageEvent, void>('/qen-report/data-collect/app_tag/event')

/** Sends the user's fitness profile to a coach, as a card in their chat. */
export const sendUserInfo = postOnce<{ uid: string; orderNumber: string }, void>(
  '/qen-user/v2/api/user/pre_class/fitness_info/give/im/send',
)

/** The people whose posts the user doesn't want to see. */
export const blocklist = get<PageQuery, PageResult<BlockedAuthor>>(
  '/qen-community/api/diary/user/blocking/list',
)

/** Shows someone's posts again. */
export const blockDel = post<{ blockUser: string }, void>(
  '/qen-community/api/diary/user/blocking/del',
)

/** Drops the user's own name for someone. */
export const delNickname = post('/qen-user/v2/api/user/del/other/user/nickname')

/** Gives someone a name that only the user sees. */
export const setNickname = post<{ userId: string; name: string }, void>(
  '/qen-user/v2/api/user/set/other/user/nickname',
)
