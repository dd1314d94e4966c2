import { get } from './endpoint'

/** A badge's two pictures. It is lit once it has a time. */
export interface Badge {
  badgeImgUrl: string
  blackBadgeImgUrl: string
  /** When the user earned it. */
  achievementTime?: string | null
}

/** A tab. */
export interface AchievementType {
  id: string
  name: string
}

export interface AchievementSummary {
  avatar: string
  name: string
  /** Badges earned. */
  achievementCount: number
  achievementTypeList: AchievementType[]
}

export interface AchievementRule extends Badge {
  id: string
  /** What it takes. */
  description: string
}

export interface AchievementSubtype {
  name: string
  obtainedCount: number
  count: number
  rules: AchievementRule[]
}

export interface AchievementRuleDetail extends Badge {
  /** What it takes. The last character is the unit. */
  description: string
  /** How far the user has come. */
  progressCount: number
  /** The series of badges to which it belongs. */
  achievementList: (Badge & { ruleId: string })[]
}

/** How many badges the user has earned, and the kinds there are. */
export const achievementOwn = get<object, AchievementSummary>(
  '/qen-user/v2/api/user/achievement/own/show',
)

/** The badges of one kind. */
export const achievementOwnList = get<{ typeId: string }, { subtypeList: AchievementSubtype[] }>(
  '/qen-user/v2/api/user/achievement/own/show/rule/list',
)

/** All badges there are. */
export const achievementList = get('/qen-user/v2/api/user/achievement/rule/list')

/** The kinds of badges. */
export const achievementType = get('/qen-user/v2/api/user/achievement/type/list')

/** One badge, with the user's progress. */
export const achievementDetail = get<{ ruleId: string }, AchievementRuleDetail>(
  '/qen-user/v2/api/user/achievement/own/show/rule/one',
)
