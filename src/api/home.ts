/** The home tab's figures, and what posters and adverts show. */
import { get } from './endpoint'
import type { Flag, Numeric } from './model'
import type { ProjectType } from './sport'

/** Today at a glance. Distances in km, durations in minutes, energy in kcal. */
export interface IndexDetails {
  todaySportConsumeKcal: Numeric
  todayTargetSportConsumeKcal: Numeric
  /** Nothing yet may come as "0.0". */
  todaySportStep: Numeric
  todayTargetSportStep: Numeric
  /** Nothing yet may come as "0.0". */
  todaySportDistance: Numeric
  todayTargetSportDistance: Numeric
  /** Each sport has a goal for its distance or, when that is 0, for its duration. */
  runningDistance: Numeric
  runningDuration: Numeric
  targetRunningDistance: Numeric | null
  targetRunningDuration: Numeric | null
  walkingDistance: Numeric
  walkingDuration: Numeric
  targetWalkingDistance: Numeric | null
  targetWalkingDuration: Numeric | null
  cyclingDistance: Numeric
  cyclingDuration: Numeric
  targetCyclingDistance: Numeric | null
  targetCyclingDuration: Numeric | null
  /** To eat in a day. */
  recommendKcal: Numeric
  /** Eaten today. */
  userFoodKcal: Numeric
}

/** How one sport, or the lessons, went. Distances in km, consumption in kcal. */
export interface SportStatistics {
  /** This week from Monday on. */
  weekStatistics: { sportDate: string; sportDistance: Numeric; lessonCount: Numeric }[]
  /** Of all time. */
  sportDistance: Numeric
  sportConsume: Numeric
  todaySportDistance: Numeric
  todaySportConsume: Numeric
  /** Today's lessons, in minutes. */
  todaySportDuration: Numeric
  /** 0: no goal. */
  targetSportDistance: Numeric
  /** Still missing to today's goal. */
  targetSportSubtractDistance: Numeric
  todayLessonCount: Numeric
  todayGymCoachCount: Numeric
  todayDoorCount: Numeric
  lessonTotalCount: Numeric
}

/** What the user may still eat today: recommended and burnt, less what was eaten. In kcal. */
export interface DietEquation {
  /** 0: height, weight or the coach is missing, so there is nothing to show. */
  status: Flag
  value: Numeric
  intake: Numeric
  diet: Numeric
  sport: Numeric
}

/** A lesson as a poster shows it. */
export interface SharedLesson {
  courseTypeName: string
  /** In kcal. */
  dissipations: Numeric
  time: string
  /** Its heading among others. */
  name?: string
}

/** A workout as a poster shows it. */
export interface SharedMotion {
  /** In km. */
  distance: Numeric
  kcal: Numeric
  projectType: ProjectType
  spendSecond: number
  sportSpeed: Numeric
}

/** The user's day on a poster. */
export interface DayShare {
  userName: string
  userAvatar: string
  /** In km. */
  totalDistance: Numeric
  /** In kcal. */
  totalDissipations: Numeric
  motionList: SharedMotion[]
  list: SharedLesson[]
  /** Private lessons so far. */
  orderCount: Numeric
}

/** A finished lesson on a poster. */
export interface OrderShare {
  userName: string
  userAvatar: string
  courseTypeName: string
  /** In kcal. */
  dissipations: Numeric
  endTime: string
  /** Which of the user's private lessons it was, counted from 1. */
  orderCount: Numeric
}

export interface CoachOrderShare extends OrderShare {
  /** In minutes. */
  duration: number
  /** The actions trained. */
  trainingExercises: string
}

/** Today at a glance. */
export const getIndexDetails = get<object, IndexDetails>('/qen-user/index')

/** How much of today's energy is earned, from 0 to 1: the filling of the energy button. */
export const getScheduleApi = get<object, { schedule: number }>(
  '/qen-user/api/user/energy/schedule',
)

/** How one sport went, or the lessons (-1). */
export const sportStatistics = get<{ type: 0 | 1 | 2 | -1 }, SportStatistics>(
  '/qen-motion/api/sport-record/data/statistics',
)

/** What the user may still eat, by their own recommendation (1) or their coach's (2). */
export const foodDiet = get<{ tag: 1 | 2 }, DietEquation>('/qen-health/v2/api/food/diet/equation')

/** The days with lessons or courses. */
export { scheduleList } from './trainingCourse'

/** The banners of a place in the app; 4: the advert while it starts. */
export { coachSwiperList as getSwiperList } from './booking'

/** The line that posters carry. */
export const shareCopy = get<object, string>('/qen-basic-resource/api/banner/shareCopy')

/** The user's day for a poster. */
export const getIndexNewShare = get<object, DayShare>('/qen-motion/api/sport-record/share')

/** The user's day for an older poster. */
export const getIndexShare = get<object, void>('/qen-user/index/share')

/** A lesson with a coach for a poster. */
export const getCoachShare = get<{ orderNumber: string }, CoachOrderShare>(
  '/qen-coach/v2/api/coach-orders/share',
)

/** Any other lesson for a poster. */
export const getShareOrderSInfo = get<{ orderNumber: string }, OrderShare>(
  '/qen-order/api/order/share',
)

/** Closes a banner for good. */
export const closeBanner = get<object, void>('/qen-basic-resource/api/banner/close-banner', {
  writes: true,
})

/** Reports that a tab was opened. */
export { markingPoints } from './mineSettings'
