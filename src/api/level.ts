/** The user's level, what raises it, and how others in the city stand. */
import { get, post } from './endpoint'
import type { PageQuery, PageResult } from './model'

export interface LevelRight {
  url: string
  name: string
  remarks: string
}

export interface LevelView {
  /** Its name. */
  level: string
  /** 0: the user's own. Also picks its badge. */
  type: number
  /** The user's experience, and what the level asks for. */
  userEquity: number
  scheduleEquity: number
  remarks: string
  /** The rights that it brings. */
  list: LevelRight[]
  /** In the energy centre, "我的等级" on the user's own. */
  isReach?: string
}

export interface LevelTask {
  /** The page that it leads to, as for the tasks of the energy centre. */
  taskType: number
  taskName: string
  taskDescription: string
  /** 2: still to be done. */
  status: number
}

export interface CityRankRow {
  sort: number
  name: string
  avatar: string
  /** Experience. */
  energy: number
}

/** The city's users by experience, and the user's own place. */
export interface CityRank {
  list: PageResult<CityRankRow>
  selfSort: number
  selfName: string
  selfAvatar: string
  selfEnergy: number
}

/** All levels from the lowest on. */
export const getLevel = get<object, LevelView[]>('/qen-user/api/level/detail')

/** What raises the user's level. */
export const getTask = get<object, { taskList: LevelTask[] }>(
  '/qen-user/user/energy/levelCenterEnergyInfo',
)

/** How the users of a city stand. The backend wants the page in the query too. */
export const getRank = post<PageQuery & { cityCode: string }, CityRank, PageQuery>(
  '/qen-user/user/energy/sameCityRankList',
  { reads: true },
)
