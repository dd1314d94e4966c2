import type { DiaryPost } from './community'
import { get, getOnce, post, postOnce } from './endpoint'
import type { Numeric, PageQuery, PageResult, Role, Sex } from './model'

/** A coach whose student the user is. */
export interface BoundCoach {
  userId: string
  avatar: string
  /** The name to show; the legal name stands in for it. */
  coachShowName: string
  realName: string
  /** A city code. */
  area: string
}

/** Something that the user has won. */
export interface PrizeRecord {
  id: string
  prizeName: string
  prizeImg: string
  /** 1 coupon, 2 energy, 3 red packet, 4 a thing, 5 fitness card. */
  type: number
  /** Of a fitness card: 10, 20, 30. */
  status?: number | null
  /** Of a thing: 1 to 5. */
  realGoodsStatus?: number | null
  winningTime: string
  /** When a thing or a fitness card can be redeemed. */
  verifyStartTime?: string | null
  verifyEndTime?: string | null
  /** Where and how a fitness card is redeemed. */
  verifyAddress?: string | null
  verifyDescription?: string | null
  customerServicePhone?: string | null
  /** When a coupon is good. Some have no end. */
  couponBeginTime?: string | null
  couponEndTime?: string | null
}

/** What a coach wrote about one of the user's lessons. */
export interface TrainingRecordItem {
  trainingRecordDate: string
  orderNo: string
  /** The kind of the lesson. */
  typeTrans: string
  /** The coach also measured the user. */
  hasBodyRecord: boolean
  courseName: string
  coachName: string
  trainingIntensity: string
}

/** A training action that the user has collected. */
export interface ActionCollection {
  /** Of the collection. */
  id: string
  /** Of the action. */
  commonId: string
  /** The cover. */
  url: string
  name: string
}

/** A payment that an invoice can be asked for. */
export interface InvoiceableRecord {
  orderNo: string
  /** What was paid. */
  orderTypeName: string
  /** In yuan. */
  amount: Numeric
  coinDate: string
  /** Coins. */
  coinNum: Numeric
}

export interface InvoiceRecord {
  id: string
  createTime: string
  /** 1 being issued, 2 issued. */
  status: number
  /** In yuan. */
  amount: Numeric
  userRealName: string
}

export interface InvoiceRequest {
  invoiceType: 1
  /** 1 a company, 2 a person. */
  invoiceTitle: 1 | 2
  /** In yuan. */
  amount: string
  orderNos: string[]
  source: 1
  /** Of the company or the person. */
  titleName: string
  /** The company's number at the tax office. */
  firmTaxNo?: string
  /** Where the invoice is sent. */
  phone: string
  bankName?: string
  bankAccount?: string
  firmAddress?: string
  firmPhone?: string
}

export interface InvoiceDetail {
  /** Payments covered. */
  orderNum: number
  amount: Numeric
  sellerName: string
  buyerName: string
  /** Before tax. */
  noTaxAmount: Numeric
  createTime: string
  /** 1 ordinary, else special. */
  invoiceType: number
  taxItemName: string
  invoiceCode: string
  invoiceNo: string
  pdfUrl: string
}

/** A common question. */
export interface HelpQuestion {
  id: string
  title: string
}

export interface FeedbackType {
  id: string
  name: string
}

export interface FeedbackForm {
  content: string
  port: 1
  /** Pictures, joined by ",". */
  imgs: string
  /** The id of a feedback type. */
  type: string
}

/** What the user told the platform. */
export interface FeedbackRecord {
  id: string
  content: string
  feedbackDate: string
  /** 0 open, 1 and 2 solved. */
  isStatus: number
}

/** The same with its answer. */
export interface FeedbackDetail extends FeedbackRecord {
  typeName: string
  replyContent: string | null
  replyDate: string | null
}

/** Someone on the other side of a follow. */
export interface FollowUser {
  userId: string
  userName: string
  avatar: string
  /** A line about themselves. */
  remarks: string
  /** The user follows them. */
  isFollower: boolean
  appRole: Role
  /** Of a coach. */
  cityCode: string
}

/** What the user tells about themselves. It is saved whole, with all that it came with. */
export interface PersonalData {
  userId: string
  avatar: string
  userName: string
  province: string
  city: string
  /** The introduction. */
  remarks: string
  /** Null until the user gives it, as are height and weight. */
  sex: Sex | null
  /** In cm, "172.5". */
  height: Numeric | null
  /** In kg, "65.5". */
  weight: Numeric | null
  birthday: string
}

/** The coaches whose student the user is. */
export const studentMycoach = get<PageQuery, PageResult<BoundCoach>>(
  '/qen-coach/api/student/my-coach',
)

/** Leaves a coach. */
export const unbindingCoach = getOnce<{ coachId: string }, void>(
  '/qen-coach/api/student/unbindingCoach',
)

/** What the user has won, 0 for all, else by `PrizeRecord.type`. */
export const myPrizeRecord = get<PageQuery & { type: number }, PageResult<PrizeRecord>>(
  '/qen-basic-resource/api/activity/myPrizeRecord',
)

/** One prize of the user. */
export const prizeWinningDetail = get<{ prizeId: string }, PrizeRecord>(
  '/qen-basic-resource/api/activity/prizeActivity/prizeWinningDetail',
)

/** Has a prize sent to an address. */
export const getAwardReceive = postOnce<{ id: string; addressId: string }, void>(
  '/qen-user/api/award/receive',
)

/** What a coach wrote about the user's lessons of a month. The page goes into the query. */
export const userTrainingPageByUserId = post<
  {
    coachId: string
    userId: string
    /** A month, "2026-01". */
    date: string
  },
  PageResult<TrainingRecordItem>,
  PageQuery
>('/qen-user/api/user/TrainRecord/userTrainingPageByCoachId', { reads: true })

/** The posts that the user has collected. */
export const dcollectionList = get<PageQuery, PageResult<DiaryPost>>(
  '/qen-community/api/diary-collection/list',
)

/** The training actions that the user has collected. */
export const collectionList = get<PageQuery & { type: 1 }, PageResult<ActionCollection>>(
  '/qen-user/api/collection/page',
)

/** Drops collected actions, their ids joined by ",". */
export const collectionCancel = getOnce<{ id: string }, void>('/qen-user/api/collection/remove')

/** The payments that an invoice can be asked for. */
export const dwalletList = get<PageQuery, PageResult<InvoiceableRecord>>(
  '/qen-user/api/wallet/revenue/user/list',
)

/** The user's invoices. */
export const invoiceList = get<PageQuery, PageResult<InvoiceRecord>>(
  '/qen-finance/app/invoice/mine/list',
)

/** Asks for an invoice. */
export const invoiceSave = postOnce<InvoiceRequest, void>(
  '/qen-finance/app/invoice/profit/split/user/create',
)

/** One invoice. */
export const invoicedetail = get<{ invoiceId: string }, InvoiceDetail>(
  '/qen-finance/app/invoice/mine/detail',
)

/** The common questions. */
export const answerList = get<object, HelpQuestion[]>('/qen-message/api/answer/list')

/** The answer to one, as Base64 of HTML in UTF-8. */
export const answerdetail = get<{ id: string }, HelpQuestion & { content: string }>(
  '/qen-message/api/answer/detail',
)

/** What the user has told the platform. */
export const feedbackList = get<PageQuery & { port: 1 }, PageResult<FeedbackRecord>>(
  '/qen-message/api/feedback/list',
)

/** One feedback with its answer. */
export const feedbackdetail = get<{ id: string }, FeedbackDetail>(
  '/qen-message/api/feedback/detail',
)

/** Tells the platform something. */
export const feedbackSave = postOnce<FeedbackForm, void>('/qen-message/api/feedback/save')

/** What a feedback can be about. */
export const feedbackTypeList = get<{ port: 1 }, FeedbackType[]>(
  '/qen-message/api/feedbackType/list',
)

/** Whom the user follows. */
export const followerList = get<PageQuery, PageResult<FollowUser>>(
  '/qen-community/api/follower/followers',
)

/** Who follows the user. */
export const myFansList = get<object, PageResult<FollowUser>>('/qen-community/api/follower/myFans')

/** Follows someone, or ends it. */
export { followerSave } from './community'

/** Sets the picture above the user's homepage. */
export const updateCover = get<{ cover: string }, void>('/qen-user/api/userdata/update/cover', {
  writes: true,
})

/** What the user has told about themselves. */
export const personalData = get<object, PersonalData>('/qen-user/api/userdata/personal/data')

/** Saves what the user tells about themselves. */
export const personalDatau = post<PersonalData, void>('/qen-user/api/userdata/update/personal/data')

/** All workouts so far in figures. */
export { getSportTotal as newTotals } from './sport'
