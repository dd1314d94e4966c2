/** Energy, the app's points: earning it, signing in, and the games that give it away. */
import { get, post, postOnce } from './endpoint'
import type { LevelView } from './level'
import type { Flag, Numeric, PageQuery, PageResult } from './model'

/** A way to earn energy. */
export interface EnergyTask {
  /** Its icon, and the page that it leads to. */
  type: number
  title: string
  displayCopy: string
  /** What it earns. `firstOrder`: more energy for the first order of a month. */
  rewardEnergy: number
  rewardExperience?: number
  activeValue?: number
  firstOrder?: number
  /** Done. */
  complete: boolean
}

export interface SignDay {
  /** "YYYY-MM-DD" */
  day: string
  isSign: boolean
  energy: number
  /** In a month's calendar: the day belongs to the month. */
  isMonthDay?: boolean
}

export interface EnergyCenter {
  availablePoint: number
  continuousSignDays: number
  /** Daily tasks done, and all there are. */
  currentComplete: number
  totalComplete: number
  dailyRecordList: EnergyTask[]
  newPeopleRecordList: EnergyTask[]
  userLevelViews: LevelView[]
  /** A week. */
  fullSignRecords: SignDay[]
}

export interface SignMonth {
  signRecords: SignDay[]
  signDays: number
  /** Days to sign in for the extra energy. */
  totalDays: number
  fullSignEnergy: number
}

/** Energy earned, or spent in the store. */
export interface EnergyLedgerEntry {
  reason: string
  createTime: string
  pointsChange: Numeric
  /** 0 where only energy was earned. */
  cashAmount: Numeric
  /** Of the store's order that spent it. */
  orderNo?: string
}

/** An award for the day's activity. */
export interface ActivityTier {
  /** 1 at an activity of 30, 2 at 60, 3 at 100. */
  configAwardClassify: 1 | 2 | 3
  configAwardName: string
  configAwardPicUrl: string
  isCanReceive: Flag
  isReceived: Flag
}

export interface EnergyActivity {
  /** May exceed 100. */
  activeValue: number
  /** The three awards, the lowest first. */
  activeData: ActivityTier[]
}

/** A prize to win by luck. */
export interface DrawAward {
  /** 2 cash, 4 energy; others are things. May come as text. */
  configAwardType: Numeric
  /** Yuan of cash, or an amount of energy. */
  configAwardValue: Numeric
  configAwardName: string
  configAwardPicUrl: string
}

/** A prize as it is announced. */
export interface PrizeConfig {
  prizeUrl: string
  prizeName?: string
}

/** The day's scratch card. */
export interface ScratchState {
  /** It has been scratched. */
  isParticipated: Flag
  /** Missing until it is drawn. */
  isWin?: Flag
  /** The pictures under the cover. The first is the prize. */
  awardData: DrawAward[]
}

/** 3 the day's draw, 4 the week's, 5 the month's. */
export type LotteryType = 3 | 4 | 5

export interface LotteryState {
  isCanParticipate: Flag
  /** The user has drawn. */
  isParticipated: Flag
  isWin?: Flag
  /** The prize: first the one to win, then the one won. */
  awardData: DrawAward
}

/** Today's activity, or the days of full activity in the week or month. */
export interface LotteryActivity {
  currentActiveValue: number
  maxActiveValue: number
}

export interface LotteryWinner {
  userNickName: string
  avatar: string
  phoneNum: string
}

interface Lottery {
  type: LotteryType
}

/** The user's energy and what earns more. */
export const getPowerCenter = get<object, EnergyCenter>('/qen-user/api/user/energy/center')

/** Signs the user in for today. The backend wants the id in the query too. */
export const signIn = postOnce<{ userId: string }, void, { userId: string }>(
  '/qen-user/api/user/sign',
)

/** This month's sign-ins. */
export const getSignMonth = get<object, SignMonth>('/qen-user/api/user/sign/month')

/** Energy earned and spent in a month, or ever where `year` and `month` are empty. */
export const getDetail = get<PageQuery & { year: string; month: string }, EnergyLedgerEntry[]>(
  '/qen-user/app/credit/mine/list',
)

/** The day's activity and its awards. */
export const getActiveCurrent = get<object, EnergyActivity>('/qen-user/api/active/current')

/** Claims an award for activity. It goes back whole, as it came. */
export const getActiveReceiveAward = postOnce<ActivityTier, void>('/qen-user/api/award/active/add')

/** The prizes of the scratch card (2). */
export const getPrizeConfigAppDetail = post<{ prizeSet: 2 }, PrizeConfig[]>(
  '/qen-basic-resource/api/prize/config/app/detail',
  { reads: true },
)

/** The day's scratch card as it stands. */
export const guagualePrize = post<object, ScratchState>('/qen-user/api/award/guaguale/prize', {
  reads: true,
})

/** Draws what the scratch card hides. */
export const guaguale = postOnce<object, ScratchState>('/qen-user/api/award/guaguale')

/** The scratch card by an older way. */
export const getGuagualePre = get<object, void>('/qen-user/api/award/guaguale/pre')

/** Scratches by an older way. */
export const getGuagualeAdd = postOnce<object, void>('/qen-user/api/award/guaguale/add')

/** How active the user was, and must be to draw. */
export const getDrawLotteryActiveDetail = get<Lottery, LotteryActivity>(
  '/qen-user/api/active/award/draw/current',
)

/** Whether the user may draw, or what they drew. */
export const prizeDraw = post<Lottery, LotteryState>('/qen-user/api/award/draw/prize', {
  reads: true,
})

/** Draws. */
export const getDrawLotteryNew = postOnce<Lottery, LotteryState>('/qen-user/api/award/draw')

/** Who won last time. */
export const getDrawLotteryList = get<
  PageQuery & Lottery & { source: 1 },
  PageResult<LotteryWinner>
>('/qen-user/api/award/draw/record')

/** The lottery by an older way. */
export const getDrawLotteryPre = get<object, void>('/qen-user/api/award/draw/pre')

/** Draws by an older way. */
export const getDrawLotteryAdd = postOnce<object, void>('/qen-user/api/award/draw/add')
