/** Workouts: the one that runs, the records, totals and rankings, the day's steps and the goals. */
import { get, getOnce, post, postOnce } from './endpoint'
import type { Flag, Numeric, PageQuery, PageResult } from './model'

/** The app's sports: 1 outdoor run, 2 hike, 3 ride, 4 treadmill. */
export type MoveType = 1 | 2 | 3 | 4

/** The same sports at the backend, one less: 0 outdoor run, 1 hike, 2 ride, 3 treadmill. */
export type ProjectType = 0 | 1 | 2 | 3

/** A family of sports: 0 running, treadmill included, 1 hikes, 2 rides. */
export type ProjectTypeParent = 0 | 1 | 2

export interface SportTrackPoint {
  latitude: Numeric
  longitude: Numeric
  /** Changes its value wherever the user paused. */
  pauseFlag: Numeric
}

/** The workout that runs, if one does. */
export interface SportTrackState {
  /** Of the track service, needed by every workout. */
  sid: string
  /** The user's terminal at the track service. */
  tid?: string
  /** Of the track. Only an outdoor workout that runs has one. */
  trid?: string
  /** Since the start, without pauses. */
  second: number
  /** 3: a treadmill workout runs. */
  projectType?: ProjectType
  trackList?: SportTrackPoint[]
  /** 1: the backend ended the workout by itself. */
  autoFinishFlag?: Flag
}

/** The music of a workout; without any, the fields are missing. */
export interface WorkoutMusic {
  musicIcon?: string
  musicId?: string
  musicUrl?: string
}

export interface SportTrackStart extends WorkoutMusic {
  projectType: ProjectType
  projectTypeParent: ProjectTypeParent
  /** 0 outdoors, 1 on a treadmill. */
  sportType: Flag
  sid: string
  /** Outdoors only. */
  tid?: string
  trid?: string
  /** The goal, if there is one: a distance in km or a time in minutes. */
  targetKm?: Numeric
  targetMinute?: Numeric
}

/** News of a workout outdoors may be late, and says when it was: in ms, by the phone's clock. */
export interface Happened {
  at?: number
}

/** A finished workout in a list. */
export interface SportRecordItem {
  id: string
  projectType: ProjectType
  projectTypeParent: ProjectTypeParent
  /** The start. */
  createTime: string
  /** In minutes, with decimals. */
  sportDuration: Numeric
  /** In km. */
  sportDistance: Numeric
  /** In kcal. */
  sportConsume: Numeric
}

/** A kilometre of a workout. */
export interface KilometreRow {
  currentDistance: Numeric
  /** As 5′30″. */
  time: string
  /** 1 the fastest kilometre, -1 the slowest. */
  timeType: 1 | 0 | -1
  diff: string
  /** Its bar's length as a fraction. */
  timePercent: number
  /** The arrow beside it: 1 up, -1 down. */
  type: number
}

/** A finished workout in full. Its figures are shown as they come. */
export interface SportRecordDetail {
  /** Of the user who trained. */
  name: string
  avatar: string
  projectType: ProjectType
  startTime: string
  finishTime: string
  /** In km. */
  sportDistance: Numeric
  /** Moving time, "mm:ss". */
  spendTime: string
  /** The pace of a run, as 5′30″; the km/h of a ride. */
  sportSpeed: Numeric
  kcal: Numeric
  sportStep: Numeric
  /** Steps a minute. */
  avgStrideFrequency: Numeric
  /** In metres. */
  avgStride: Numeric
  /** In metres. */
  climbingHeight: Numeric
  /** In km/h. */
  rideFastSpeed: Numeric
  /** The paces of the fastest and the slowest kilometre. */
  fastestTime: string
  slowestTime: string
  /** Why there are no kilometre rows. */
  notEnoughDistanceDesc: string
  timeList: KilometreRow[]
  /** Metres above the sea over the kilometres. */
  heightList: { distance: Numeric; height: Numeric }[]
  /** The speed of a ride over its kilometres. */
  rideHourKmList: { distance: Numeric; hour: Numeric }[]
  trackList: SportTrackPoint[]
}

/** All workouts so far. Distances in km, consumption in kcal. */
export interface SportTotals {
  sportDistance: Numeric
  /** In minutes. */
  sportDuration: Numeric
  sportConsumeSum: Numeric
  accumulatedDay: Numeric
  consecutiveDay: Numeric
  runDistance: Numeric
  runConsume: Numeric
  onFootDistance: Numeric
  onFootConsume: Numeric
  cyclingDistance: Numeric
  cyclingConsume: Numeric
}

/** A day's workouts in one sum. */
export interface SportDay<Row> {
  /** In km. */
  sportDistance: Numeric
  /** In minutes. */
  sportDuration: Numeric
  /** In minutes. */
  targetDuration: Numeric
  list: Row[]
}

/** A day's workouts of one family of sports. */
export type SportFamilyDay = Pick<
  SportRecordItem,
  'projectTypeParent' | 'sportDuration' | 'sportDistance' | 'sportConsume'
>

/** 0 runs, 1 hikes, 2 rides, 3 steps, 4 all sports. */
export type RankingType = 0 | 1 | 2 | 3 | 4

export interface RankingRow {
  userId: string
  userName: string
  avatar: string
  orderNum: number
  /** In km. */
  sportDistance: Numeric
  sportStep: Numeric
  /** Likes received. */
  like: number
  /** By the signed-in user. */
  isLike: boolean
}

export interface MyRank {
  userName: string
  avatar: string
  orderNum: number
  /** In km; among steps, steps. */
  sportDistance: Numeric
}

/** The user's daily goals. Distances in km. */
export interface DailySportTargets {
  targetRunningDistance: Numeric
  targetWalkingDistance: Numeric
  targetCyclingDistance: Numeric
  todayTargetSportStep: Numeric
  todayTargetSportConsumeKcal: Numeric
}

/** One daily goal. Its value stands in the field that `targetType` names. */
export interface SportTargetItem {
  /** 0 runs, 1 hikes, 2 rides, 3 steps, 4 kcal. */
  projectTypeParent: 0 | 1 | 2 | 3 | 4
  /** 0 minutes, 1 km, 2 steps, 3 kcal. */
  targetType: 0 | 1 | 2 | 3
  sportDuration?: Numeric
  sportDistance?: Numeric
  targetStep?: Numeric
  targetSportConsume?: Numeric
  /** The value once more; the backend spells it so. */
  vaule?: Numeric
}

/** A piece to train by. */
export interface SportMusicItem {
  id: string
  img: string
  /** Its title. */
  type: string
  introduction: string
  audio: string
}

/** A workout shown to the community. The place is missing when the user chose none. */
export interface SportPost {
  content: string
  /** The picture of the map, or an empty text. */
  list: string[]
  recordId?: string
  /** A sport post. */
  category: 2
  /** Posted as a user. */
  appRole: 1
  province?: string
  city?: string
  district?: string
  adcode?: string
  latitude?: Numeric
  longitude?: Numeric
  address?: string
}

/** The workout that runs, to go on with it or to end it. */
export const getGauldFalcon = get<object, SportTrackState>('/qen-motion/api/track/query')

/** Starts a workout. */
export const addTrajectory = postOnce<SportTrackStart & Happened, void>(
  '/qen-motion/api/track/save',
)

/** Pauses the workout (0) or goes on (1). `trid`: outdoors only. */
export const addMotionstate = post<
  { status: Flag; userId: string; trid?: string } & Happened,
  void
>('/qen-motion/api/track/changeStatus')

/** Changes the music of the workout that runs. */
export const setMusicUse = post<WorkoutMusic, void>('/qen-motion/api/track/changeMusic')

/** Confirms that the user has seen a workout end by itself. */
export const getEndAuto = get<object, void>('/qen-motion/api/track/clearAutoFinishFlag', {
  writes: true,
})

/** Ends the workout and answers the id of its record; null when it was too short to leave one. */
export const getEndfinish = getOnce<Happened, string | null>('/qen-motion/api/track/finish')

/** A finished workout in full. */
export const getShareData = get<{ recordId: string }, SportRecordDetail>(
  '/qen-motion/api/sport-record/detailData',
)

/** All workouts so far in figures. */
export const getSportTotal = get<object, SportTotals>('/qen-motion/api/sport-record/new/total')

/** What the user has done on a day, and the steps they mean to take. */
export interface TodayInSport {
  sportConsume: Numeric
  sportDuration: Numeric
  targetStep: Numeric
}

export const getSportTotalToday = get<{ date: string }, TodayInSport>(
  '/qen-motion/api/sport-record/total-today',
)

/** A day's workouts of one sport. */
export const getTotalDetail = get<
  { date: string; projectTypeParent: ProjectType },
  SportDay<SportRecordItem>
>('/qen-motion/api/sport-record/today-detail')

/** A day's workouts, summed up by family of sports. */
export const getSportTotalData = get<
  { date: string },
  SportDay<SportFamilyDay> & { sportConsume: Numeric }
>('/qen-motion/api/sport-record/total-more')

/** The workouts of one sport, newest first. */
export const getrunRecor = get<
  PageQuery & { projectTypeParent: ProjectType },
  PageResult<SportRecordItem>
>('/qen-motion/api/sport-record/runRecord')

/** The days with workouts, "yyyy-mm-dd", of one sport or of all. */
export const dateList = get<{ projectTypeParent?: ProjectType }, string[]>(
  '/qen-motion/api/sport-record/v2/timer-shaft/sport/date/list',
)

/** Who has done most, and the user's own place. */
export const getRanking = get<
  PageQuery & { projectType: RankingType },
  { myRank: MyRank; page: PageResult<RankingRow> & { current: number; size: number } }
>('/qen-motion/api/sport-record/ranking')

/** Likes somebody in the ranking (0) or takes the like back (1). */
export const updateLine = get<{ beUserId: string; projectType: RankingType; type: Flag }, void>(
  // "save0rUpdate" is spelled with a zero.
  '/qen-motion/api/rank/save0rUpdate',
  { writes: true },
)

/** The user's daily goals. */
export const getTargetList = get<object, DailySportTargets>('/qen-motion/api/sport-target/list')

/** Sets daily goals, one or all of them. */
export const updateSportTarget = post<SportTargetItem[], void>(
  '/qen-motion/api/sport-target/setting',
)

/** Sets daily goals by an older way. */
export const updateTargetList = post<SportTargetItem[], void>('/qen-motion/api/sport-target/update')

/** Reports the steps that the phone has counted today. */
export const updateStepTotal = post<{ sportStep: number }, void>(
  '/qen-motion/api/sport-record/updateStep',
)

/** Today's steps as the backend knows them. */
export const getNowStepNumber = get<object, number>('/qen-motion/api/sport-record/step')

/** Music to train by. */
export const getMusicList = get<Partial<PageQuery>, PageResult<SportMusicItem>>(
  '/qen-basic-resource/api/music/list',
)

/** Counts that a piece of music was chosen. */
export const setMusicUseNum = get<{ id: string }, void>(
  '/qen-basic-resource/api/music/user-number',
  {
    writes: true,
  },
)

/** Shows a workout to the community. */
export { diarySave as getShareSave } from './community'
